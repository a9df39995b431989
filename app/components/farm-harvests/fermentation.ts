import {
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_READY_FOR_BATCH,
  type FarmHarvest,
} from '@/domain/collection'

export const isReadyForBatch = (harvest: FarmHarvest): boolean => harvest.ensureIsReadyForBatch().isOk()

/** Not long enough in the closed barrels yet. */
export const isAnaerobic = (harvest: FarmHarvest): boolean =>
  harvest.status === FARM_HARVEST_STATUS_AWAITING_FERMENTATION && !isReadyForBatch(harvest)

export const isBatchable = (harvest: FarmHarvest): boolean =>
  harvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_FERMENTATION, FARM_HARVEST_STATUS_READY_FOR_BATCH).isOk()
