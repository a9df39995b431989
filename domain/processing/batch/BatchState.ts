import {
  type CDateTime,
  combine,
  Entity,
  type EntityId,
  ensureThat,
  err,
  type FarmHarvestGrade,
  NotFound,
  ok,
  type Result,
  type UserId,
  uniq,
} from '@/domain/kernel'
import type { BatchMetricItem } from '../batch-metric/payloads'
import { type BatchMetricType, RequiredBatchMetrics } from '../batch-metric/vocabulary'
import {
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  type BatchLocation,
  type BatchLocationType,
} from './BatchLocation'
import { BatchDryingMeasurementsNotTaken, BatchGradeMismatch, BatchLocationTypeMismatch } from './errors'

/** A stay that has ended. */
export interface BatchLocationHistoryEntry {
  location: BatchLocation
  startedAt: CDateTime
  startedBy: UserId
  endedAt: CDateTime
  endedBy: UserId
}

export interface BatchCurrentMetric<Value = BatchMetricItem['value']> {
  value: Value
  recordedAt: CDateTime
  recordedBy: UserId
}

type BatchCurrentMetrics = { [Item in BatchMetricItem as Item['type']]?: BatchCurrentMetric<Item['value']> }

/** What was sorted out of the dry cocoa. */
export interface BatchRejectedWeights {
  foreignMatterWeightInGrams: number
  defectiveBeansWeightInGrams: number
}

interface BatchBaggedTotals extends BatchRejectedWeights {
  totalDryWeightInGrams: number
}

// The created event sets such a field before anybody else sees the batch.
const fromCreation = undefined as never

/** What is known about a batch, and the questions that rules and screens ask about it. None of them changes it. */
export abstract class BatchState extends Entity {
  grade: FarmHarvestGrade = fromCreation
  labelNumber: string = fromCreation
  // Of the wet cocoa that went in: litres, and grams when it had been weighed.
  volumeInLiters: number = fromCreation
  wetWeight?: number = undefined

  location: BatchLocation = fromCreation
  locationChangedAt: CDateTime = fromCreation
  locationChangedBy: UserId = fromCreation
  /** The oldest first, without the current location. */
  locationHistory: readonly BatchLocationHistoryEntry[] = []

  /** The latest measurement of each type. */
  currentMetrics?: BatchCurrentMetrics = undefined
  /** Noted while the batch is being bagged. */
  baggedPreTotals?: Partial<BatchRejectedWeights> = undefined
  baggedTotals?: BatchBaggedTotals = undefined

  override get _standing() {
    return ['location']
  }

  ensureLocationTypeIs(...types: BatchLocationType[]): Result<void> {
    if (types.includes(this.location.type)) return ok()
    return err(new BatchLocationTypeMismatch(this.id, types, this.location.type))
  }

  ensureGradeIs(grade: FarmHarvestGrade): Result<void> {
    return this.grade === grade ? ok() : err(new BatchGradeMismatch(this.id, grade, this.grade))
  }

  ensureCanMoveToDrying(dryingTableIds: readonly EntityId[]): Result<unknown> {
    return combine(
      this.ensureLocationTypeIs(BATCH_LOCATION_TYPE_TUMBLER),
      ensureThat(dryingTableIds.length > 0),
      ensureThat(uniq(dryingTableIds).length === dryingTableIds.length),
    )
  }

  ensureCanMoveToBagging(): Result<unknown> {
    return combine(
      this.ensureLocationTypeIs(BATCH_LOCATION_TYPE_DRYING_TABLE),
      this.ensureHasDryingMeasurementsCollected(),
    )
  }

  ensureHasDryingMeasurementsCollected(): Result<void> {
    const metrics = this.getCurrentBatchMetrics()
    const missing = RequiredBatchMetrics.filter(type => !metrics[type])
    return missing.length === 0 ? ok() : err(new BatchDryingMeasurementsNotTaken(this.id, missing))
  }

  getCurrentBatchMetrics(): BatchCurrentMetrics {
    return this.currentMetrics ?? {}
  }

  getCurrentBatchMetric(type: BatchMetricType): Result<BatchCurrentMetric> {
    const metrics = this.getCurrentBatchMetrics()
    const metric = Object.hasOwn(metrics, type) ? metrics[type] : undefined
    return ensureThat(metric, NotFound, [`Metric ${type} was not collected`])
  }

  getTumblerId(): Result<EntityId> {
    const { type, id } = this.location
    return type === BATCH_LOCATION_TYPE_TUMBLER ? ok(id) : this.isNotAt(BATCH_LOCATION_TYPE_TUMBLER)
  }

  getDryingTableIds(): Result<EntityId[]> {
    const { type, id } = this.location
    return type === BATCH_LOCATION_TYPE_DRYING_TABLE ? ok(id) : this.isNotAt(BATCH_LOCATION_TYPE_DRYING_TABLE)
  }

  private isNotAt(expected: BatchLocationType) {
    return err(new BatchLocationTypeMismatch(this.id, [expected], this.location.type))
  }
}
