/** Refused at the farmer or later. */
export const FARM_HARVEST_STATUS_REJECTED = 'rejected'
/** Collected at the farmer, who has not signed for it yet. */
export const FARM_HARVEST_STATUS_COLLECTED = 'collected'
/** Signed for, on its way to the facility. */
export const FARM_HARVEST_STATUS_AWAITING_DELIVERY = 'awaiting-delivery'
export const FARM_HARVEST_STATUS_AWAITING_CHECKIN = 'awaiting-checkin'
export const FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL = 'awaiting-quality-control'
export const FARM_HARVEST_STATUS_AWAITING_FERMENTATION = 'awaiting-fermentation'
/** In doubt: a hub supervisor decides. */
export const FARM_HARVEST_STATUS_ESCALATED = 'escalated'
export const FARM_HARVEST_STATUS_READY_FOR_BATCH = 'ready-for-batch'
/** Gone into a batch; the barrels are emptied. */
export const FARM_HARVEST_STATUS_BATCH_ASSIGNED = 'batch-assigned'

export const FarmHarvestStatuses = [
  FARM_HARVEST_STATUS_REJECTED,
  FARM_HARVEST_STATUS_COLLECTED,
  FARM_HARVEST_STATUS_AWAITING_DELIVERY,
  FARM_HARVEST_STATUS_AWAITING_CHECKIN,
  FARM_HARVEST_STATUS_AWAITING_QUALITY_CONTROL,
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_ESCALATED,
  FARM_HARVEST_STATUS_READY_FOR_BATCH,
  FARM_HARVEST_STATUS_BATCH_ASSIGNED,
] as const
export type FarmHarvestStatus = (typeof FarmHarvestStatuses)[number]

/** After so many hours since the harvest date a fermenting harvest is ready for a batch without being marked. */
export const FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS = 48
