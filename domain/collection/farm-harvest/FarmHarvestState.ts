import {
  type CDateTime,
  type CDuration,
  Entity,
  type EntityId,
  entityManager,
  err,
  type FarmHarvestGrade,
  ok,
  type Result,
  type UserId,
} from '@/domain/kernel'
import type {
  BarrelEscalationType,
  BarrelHarvestQualityControlLocation,
  BarrelHarvestQualityControlPassedStatus,
} from '../barrel/vocabulary'
import {
  FarmHarvestBatchAlreadyAssigned,
  FarmHarvestFarmerMismatch,
  FarmHarvestGradeMismatch,
  FarmHarvestGrnAlreadyAssigned,
  FarmHarvestGrnNotAssigned,
  FarmHarvestIsRejected,
  FarmHarvestNotReadyForBatch,
  FarmHarvestQualityControlAlreadyPassed,
  FarmHarvestQualityControlNotPassed,
  FarmHarvestStatusMismatch,
} from './errors'
import type { FarmHarvestId } from './ids'
import type { FarmHarvestBarrelHistoryItem } from './payloads'
import {
  FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS,
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_BATCH_ASSIGNED,
  FARM_HARVEST_STATUS_READY_FOR_BATCH,
  FARM_HARVEST_STATUS_REJECTED,
  type FarmHarvestStatus,
} from './vocabulary'

// The created event sets such a field before anybody else sees the harvest.
const fromCollection = undefined as never

/** What is known about a farm harvest, and the questions that rules and screens ask about it. None of them changes it. */
export abstract class FarmHarvestState extends Entity {
  /** The harvest as first collected: every piece split off it shares this id. */
  baseFarmHarvestId: FarmHarvestId = fromCollection
  farmerId: EntityId = fromCollection
  farmerRepresentativeId?: EntityId = undefined
  plotId: EntityId = fromCollection
  /** The time from which fermentation is counted. */
  harvestDate: CDateTime = fromCollection
  collectedAt: CDateTime = fromCollection
  collectedBy: UserId = fromCollection
  grade: FarmHarvestGrade = fromCollection
  status: FarmHarvestStatus = fromCollection
  statusChangedAt: CDateTime = fromCollection
  note: string = fromCollection

  qualityControlStatus?: BarrelHarvestQualityControlPassedStatus = undefined
  /** Present once quality control has passed. */
  qualityControlAt?: CDateTime = undefined
  qualityControlBy?: UserId = undefined
  qualityControlLocation?: BarrelHarvestQualityControlLocation = undefined

  /** The goods received note that covers the harvest. */
  grnId?: EntityId = undefined
  deliveredToFacilityAt?: CDateTime = undefined
  checkedInAt?: CDateTime = undefined
  checkedInBy?: UserId = undefined

  escalatedAt?: CDateTime = undefined
  escalatedBy?: UserId = undefined
  escalationReason?: string = undefined
  escalationTypes?: BarrelEscalationType[] = undefined
  escalationResolvedAt?: CDateTime = undefined
  escalationResolvedBy?: UserId = undefined

  rejectedAt?: CDateTime = undefined
  rejectedBy?: UserId = undefined
  rejectionReason?: string = undefined

  ph?: number = undefined
  brixPct?: number = undefined

  batchId?: EntityId = undefined
  // What the harvest keeps of its barrels once they no longer carry it: litres, grams, and one item per barrel.
  agVolumeInLiters?: number = undefined
  agWeight?: number = undefined
  agBarrelsHistory?: FarmHarvestBarrelHistoryItem[] = undefined

  override get _standing() {
    return ['status', 'batchId']
  }

  ensureStatusIs(...statuses: FarmHarvestStatus[]): Result<void> {
    if (statuses.includes(this.status)) return ok()
    return err(new FarmHarvestStatusMismatch(this.id, statuses, this.status))
  }

  ensureIsNotRejected(): Result<void> {
    return this.status === FARM_HARVEST_STATUS_REJECTED ? err(new FarmHarvestIsRejected(this.id)) : ok()
  }

  ensureIsRejected(): Result<void> {
    return this.ensureStatusIs(FARM_HARVEST_STATUS_REJECTED)
  }

  ensureBatchNotAssigned(): Result<void> {
    if (this.status !== FARM_HARVEST_STATUS_BATCH_ASSIGNED && !this.batchId) return ok()
    return err(new FarmHarvestBatchAlreadyAssigned(this.id, this.batchId))
  }

  ensureGradeIs(grade: FarmHarvestGrade): Result<void> {
    return this.grade === grade ? ok() : err(new FarmHarvestGradeMismatch(this.id, grade, this.grade))
  }

  ensureMatchesFarmerId(farmerId: EntityId): Result<void> {
    return this.farmerId === farmerId ? ok() : err(new FarmHarvestFarmerMismatch(this.id, farmerId, this.farmerId))
  }

  ensureHasNoGrnAssigned(): Result<void> {
    return this.grnId ? err(new FarmHarvestGrnAlreadyAssigned(this.id)) : ok()
  }

  ensureHasGrnAssigned(): Result<void> {
    return this.grnId ? ok() : err(new FarmHarvestGrnNotAssigned(this.id))
  }

  ensureQualityControlNotPassed(): Result<void> {
    return this.qualityControlAt ? err(new FarmHarvestQualityControlAlreadyPassed(this.id)) : ok()
  }

  ensureQualityControlPassed(): Result<void> {
    return this.qualityControlAt ? ok() : err(new FarmHarvestQualityControlNotPassed(this.id))
  }

  /** Without a time: up to now. */
  getFermentationDuration(until = currentDateTime()): CDuration {
    return until.diff(this.harvestDate)
  }

  didSpendEnoughTimeInFermentation(at = currentDateTime()): boolean {
    return this.getFermentationDuration(at).as('hours') >= FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS
  }

  /** A harvest that the hub marked ready is ready whatever its age; a fermenting one after its hours. */
  ensureIsReadyForBatch(at = currentDateTime(), ignoreFermentationTime = false): Result<void> {
    const { status } = this
    if (status === FARM_HARVEST_STATUS_READY_FOR_BATCH) return ok()
    if (status !== FARM_HARVEST_STATUS_AWAITING_FERMENTATION) {
      return err(new FarmHarvestNotReadyForBatch(this.id, `FarmHarvest status is: ${status}`))
    }
    if (ignoreFermentationTime || this.didSpendEnoughTimeInFermentation(at)) return ok()
    const hours = this.getFermentationDuration(at).as('hours')
    const message = `Not enough hours in fermentation: ${hours} of ${FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS}`
    return err(new FarmHarvestNotReadyForBatch(this.id, message))
  }
}

const currentDateTime = () => entityManager().eventContextProvider.getCurrentDateTime()
