/*
 * Builds the errors for broken drying table rules. The base class puts the table's id into the
 * details next to whatever its subclass adds, and each subclass turns the values that clashed into
 * both a message and structured details. A handler can thus tell the cases apart by class and read
 * the values without parsing text.
 */
import { DomainError, type EntityId } from '@/domain/kernel'
import { type DryingTableSectionSizeType, dryingTableSectionSizeTypeName as nameOf } from './sectionSizes'
import type { DryingTableId, DryingTableStatus } from './vocabulary'

/** A broken rule of one drying table. The message is for logs: screens say it in their own words. */
export class DryingTableDomainError extends DomainError {
  constructor(
    readonly dryingTableId: DryingTableId,
    message: string,
    details?: object,
  ) {
    // The spread comes last, so a `dryingTableId` among the details would replace the one given
    // first. Details left out add nothing.
    super(message, { dryingTableId, ...details })
  }
}

export class DryingTableStatusMismatch extends DryingTableDomainError {
  constructor(
    dryingTableId: DryingTableId,
    readonly expectedStatus: DryingTableStatus | readonly DryingTableStatus[],
    readonly actualStatus: DryingTableStatus,
  ) {
    // Callers may give one status or a list. `flat` makes a list of both, so 'busy' becomes
    // ['busy'] and two statuses read as 'available|busy' in the message.
    const expected = [expectedStatus].flat()
    super(dryingTableId, `Drying Table status mismatch: expected ${expected.join('|')}, got: '${actualStatus}'`, {
      expected,
      actual: actualStatus,
    })
  }
}

export class DryingTableBatchIdMismatch extends DryingTableDomainError {
  constructor(dryingTableId: DryingTableId, expectedBatchId: EntityId) {
    super(dryingTableId, `DryingTable does not contain batchId=${expectedBatchId}`, { expectedBatchId })
  }
}

export class DryingTableCannotFitSection extends DryingTableDomainError {
  constructor(dryingTableId: DryingTableId, sectionSizeType: DryingTableSectionSizeType) {
    super(dryingTableId, `Drying Table cannot fit ${nameOf(sectionSizeType)}`, { sectionSizeType })
  }
}

export class DryingTableCannotShrinkSection extends DryingTableDomainError {
  constructor(
    dryingTableId: DryingTableId,
    currentSectionSizeType: DryingTableSectionSizeType,
    newSectionSizeType: DryingTableSectionSizeType,
  ) {
    super(
      dryingTableId,
      `Drying Table cannot shrink ${nameOf(currentSectionSizeType)} to ${nameOf(newSectionSizeType)}`,
      { currentSectionSizeType, newSectionSizeType },
    )
  }
}
