/*
 * Sorts harvests by whether they still ferment or may go into a batch, leaving the rules on age
 * and status to FarmHarvest.
 */
import {
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_READY_FOR_BATCH,
  type FarmHarvest,
} from '@/domain/collection'
import type { Result } from '@/domain/kernel'

export const isReadyForBatch = (harvest: FarmHarvest): boolean => harvest.ensureIsReadyForBatch().isOk()

/** Not long enough in the closed barrels yet. */
export const isAnaerobic = (harvest: FarmHarvest): boolean =>
  harvest.status === FARM_HARVEST_STATUS_AWAITING_FERMENTATION && !isReadyForBatch(harvest)

/**
 * Looks at the status alone, not at the age, and keeps the error for callers that want to report
 * it.
 */
export const ensureIsBatchable = (harvest: FarmHarvest): Result<void> =>
  harvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_FERMENTATION, FARM_HARVEST_STATUS_READY_FOR_BATCH)

export const isBatchable = (harvest: FarmHarvest): boolean => ensureIsBatchable(harvest).isOk()
