/*
 * The refusals that batch rules answer with. Each keeps its values as fields and also hands them
 * on as details, so callers can tell what was expected and what was found without reading the
 * message. The last one is about a barrel and extends the barrel error instead, so a check for
 * BatchDomainError does not match it.
 */
import { BarrelDomainError, type BarrelId } from '@/domain/collection'
import { DomainError, type FarmHarvestGrade } from '@/domain/kernel'
import type { BatchMetricType } from '../batch-metric/vocabulary'
import type { BatchLocationType } from './BatchLocation'
import type { BatchId } from './vocabulary'

/** A broken rule of one batch. The message is for logs: screens say it in their own words. */
export class BatchDomainError extends DomainError {
  constructor(
    readonly batchId: BatchId,
    message: string,
    details?: object,
  ) {
    // Without details only the batch id is passed on, as spreading undefined adds nothing.
    super(message, { batchId, ...details })
  }
}

export class BatchLocationTypeMismatch extends BatchDomainError {
  constructor(
    batchId: BatchId,
    readonly expected: readonly BatchLocationType[],
    readonly actual: BatchLocationType,
  ) {
    // Expecting tumbler or drying-table but finding bagging reads "expected tumbler|drying-table,
    // got: 'bagging'".
    super(batchId, `Batch location mismatch: expected ${expected.join('|')}, got: '${actual}'`, { expected, actual })
  }
}

export class BatchGradeMismatch extends BatchDomainError {
  constructor(
    batchId: BatchId,
    readonly expected: FarmHarvestGrade,
    readonly actual: FarmHarvestGrade,
  ) {
    super(batchId, `Batch grade mismatch: expected '${expected}', got: '${actual}'`, { expected, actual })
  }
}

export class BatchDryingMeasurementsNotTaken extends BatchDomainError {
  constructor(
    batchId: BatchId,
    readonly missing: readonly BatchMetricType[],
  ) {
    super(batchId, `Drying measurements were not taken: ${missing.join(', ')}`, { missing })
  }
}

/** Names the barrel, so that it can be taken off the list. */
export class ScannedHarvestDivided extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, 'A barrel has left the harvest that it was scanned with')
  }
}
