/*
 * Gives broken farm harvest rules their own error classes, so that a caller can tell them apart by
 * type and read the facts from fields instead of the message. The harvest-bound classes pass their
 * IDs and values up through the constructors, and the base ones merge them into the details object
 * that DomainError receives. Barrel rules go through a middle class that adds the offending barrel
 * IDs on the way.
 */
import { DomainError, type EntityId, type FarmHarvestGrade } from '@/domain/kernel'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestStatus } from './vocabulary'

/** A broken rule of one farm harvest. The message is for logs: screens say it in their own words. */
export class FarmHarvestDomainError extends DomainError {
  constructor(
    readonly farmHarvestId: FarmHarvestId,
    message: string,
    details?: object,
  ) {
    // Details are spread last, so a farmHarvestId key among them would win over this one in the
    // merged object, while the readonly field keeps the constructor's value.
    super(message, { farmHarvestId, ...details })
  }
}

/** A rule that some barrels of a farm harvest break. */
export class FarmHarvestBarrelsDomainError extends FarmHarvestDomainError {
  constructor(
    farmHarvestId: FarmHarvestId,
    readonly barrelIds: EntityId[],
    message: string,
    details?: object,
  ) {
    super(farmHarvestId, message, { barrelIds, ...details })
  }
}

export class FarmHarvestFarmerMismatch extends FarmHarvestDomainError {
  constructor(
    farmHarvestId: FarmHarvestId,
    readonly expectedFarmerId: EntityId,
    readonly actualFarmerId: EntityId,
  ) {
    super(farmHarvestId, `Farmer ID mismatch: expected '${expectedFarmerId}', got: '${actualFarmerId}'`, {
      expectedFarmerId,
      actualFarmerId,
    })
  }
}

export class FarmHarvestGradeMismatch extends FarmHarvestDomainError {
  constructor(
    farmHarvestId: FarmHarvestId,
    readonly expectedGrade: FarmHarvestGrade,
    readonly actualGrade: FarmHarvestGrade,
  ) {
    super(farmHarvestId, `Grade mismatch: expected '${expectedGrade}', got: '${actualGrade}'`, {
      expectedGrade,
      actualGrade,
    })
  }
}

export class FarmHarvestStatusMismatch extends FarmHarvestDomainError {
  constructor(
    farmHarvestId: FarmHarvestId,
    readonly expectedStatus: FarmHarvestStatus | readonly FarmHarvestStatus[],
    readonly actualStatus: FarmHarvestStatus,
  ) {
    // Callers pass one status or a list, and flat() makes an array of both: 'collected' becomes
    // ['collected'], and two statuses are joined in the message as
    // 'awaiting-checkin|awaiting-quality-control'.
    const expected = [expectedStatus].flat()
    super(farmHarvestId, `Harvest status mismatch: expected ${expected.join('|')}, got: '${actualStatus}'`, {
      expected,
      actual: actualStatus,
    })
  }
}

export class FarmHarvestGrnAlreadyAssigned extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId) {
    super(farmHarvestId, `GRN ID is already assigned to farm harvest id=${farmHarvestId}`)
  }
}

export class FarmHarvestGrnNotAssigned extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId) {
    super(farmHarvestId, `GRN ID is not assigned to farm harvest id=${farmHarvestId}`)
  }
}

export class FarmHarvestIsRejected extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId) {
    super(farmHarvestId, `Farm harvest is rejected, id=${farmHarvestId}`)
  }
}

export class FarmHarvestNotAllBarrelsCheckedIn extends FarmHarvestBarrelsDomainError {
  constructor(farmHarvestId: FarmHarvestId, barrelIds: EntityId[]) {
    // The count comes from the list, so pass just the barrels that break the rule, not those of
    // the whole harvest: three IDs read as "3 barrels".
    super(farmHarvestId, barrelIds, `${barrelIds.length} barrels of harvest ID=${farmHarvestId} are not checked in`)
  }
}

export class FarmHarvestNotAllBarrelsPassedQualityControl extends FarmHarvestBarrelsDomainError {
  constructor(farmHarvestId: FarmHarvestId, barrelIds: EntityId[]) {
    super(
      farmHarvestId,
      barrelIds,
      `${barrelIds.length} barrels of harvest ID=${farmHarvestId} did not pass quality control`,
    )
  }
}

/**
 * Inherits the constructor, so whoever creates it words the message and picks the details.
 */
export class FarmHarvestNotReadyForBatch extends FarmHarvestDomainError {}

export class FarmHarvestQualityControlAlreadyPassed extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId) {
    super(farmHarvestId, `Quality control already passed for farm harvest ID=${farmHarvestId}`)
  }
}

export class FarmHarvestQualityControlNotPassed extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId) {
    super(farmHarvestId, `Quality control was not passed for farm harvest ID=${farmHarvestId}`)
  }
}

export class FarmHarvestBatchAlreadyAssigned extends FarmHarvestDomainError {
  constructor(farmHarvestId: FarmHarvestId, batchId?: EntityId) {
    super(farmHarvestId, `Cannot get barrels: harvest is already assigned to batch ID=${batchId}`, { batchId })
  }
}

/**
 * Concerns a collection and not one harvest, so it has no harvest ID and extends DomainError
 * directly. A handler that tests for FarmHarvestDomainError doesn't match it.
 */
export class FarmHarvestGradedCollectionHasNoGrade extends DomainError {
  constructor() {
    super('FarmHarvestGradedCollection has no grade defined')
  }
}
