/*
 * Gives each broken rule of a jute bag a class of its own, so that callers can tell them apart by
 * type and not by text. Each class builds its message from its arguments and hands it to the
 * shared base class with the bag ID. Where more is known, the same values go along as details.
 */
import { DomainError, type EntityId, type FarmHarvestGrade } from '@/domain/kernel'
import type { JuteBagContentsStatus, JuteBagId, JuteBagStatus } from './vocabulary'

/** A broken rule of one jute bag. The message is for logs: screens say it in their own words. */
export class JuteBagDomainError extends DomainError {
  constructor(
    readonly juteBagId: JuteBagId,
    message: string,
    details?: object,
  ) {
    // The bag ID is put into the details here, so subclasses pass only what is special to them.
    // Missing details spread to nothing.
    super(message, { juteBagId, ...details })
  }
}

/**
 * `grade` is what the bag holds and `expectedGrade` what was asked of it: a domestic share for a
 * premium bag gives "expected 'domestic', got: 'premium'".
 */
export class JuteBagHarvestGradeMismatch extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId, grade: FarmHarvestGrade | undefined, expectedGrade: FarmHarvestGrade | undefined) {
    super(juteBagId, `Cannot mix grades: expected '${expectedGrade}', got: '${grade}'`, { grade, expectedGrade })
  }
}

export class JuteBagStatusMismatch extends JuteBagDomainError {
  constructor(
    juteBagId: JuteBagId,
    readonly expected: readonly JuteBagStatus[],
    readonly actual: JuteBagStatus,
  ) {
    // Built from the bare parameters, because `this` cannot be used before `super`. Two allowed
    // statuses read as 'bagging|sealed'.
    const message = `Jute bag status mismatch: expected ${expected.join('|')}, actual: ${actual}`
    super(juteBagId, message, { expected, actual })
  }
}

/**
 * Concerns how full the bag is, while `JuteBagStatusMismatch` concerns where it stands between
 * bagging and shipping.
 */
export class JuteBagContentsStatusMismatch extends JuteBagDomainError {
  constructor(
    juteBagId: JuteBagId,
    readonly expected: readonly JuteBagContentsStatus[],
    readonly actual: JuteBagContentsStatus,
  ) {
    const message = `Jute bag contents status mismatch: expected ${expected.join('|')}, actual: ${actual}`
    super(juteBagId, message, { expected, actual })
  }
}

/**
 * The batch is what repeats, even when the share has a new ID.
 */
export class JuteBagContentsDuplicate extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId, batchId: EntityId) {
    super(juteBagId, `Jute bag contents duplicate, batch ID already exists: ${batchId}`, { batchId })
  }
}

export class JuteBagContentsNotFound extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId, batchId: EntityId) {
    super(juteBagId, `Jute bag contents not found, batch ID: ${batchId}`, { batchId })
  }
}

/**
 * One share without a weight is enough. The error names the bag, not the share.
 */
export class JuteBagNotWeighed extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is not weighed')
  }
}

export class JuteBagNotSealed extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is not sealed')
  }
}

export class JuteBagNotDamaged extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is not damaged')
  }
}

export class JuteBagDamaged extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is damaged')
  }
}

export class JuteBagShipmentMismatch extends JuteBagDomainError {
  /**
   * `actual` is absent for a bag in no shipment, and the message then ends in 'undefined'.
   */
  constructor(juteBagId: JuteBagId, expected: EntityId, actual?: EntityId) {
    super(juteBagId, `Jute bag shipment ID mismatch: expected ${expected}, actual: ${actual}`, { expected, actual })
  }
}

export class JuteBagAlreadyAddedToShipment extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is already added to a shipment')
  }
}

/**
 * Raised when the list of batches is empty, so also after the last share has been taken out.
 */
export class JuteBagIsEmpty extends JuteBagDomainError {
  constructor(juteBagId: JuteBagId) {
    super(juteBagId, 'Jute bag is empty')
  }
}
