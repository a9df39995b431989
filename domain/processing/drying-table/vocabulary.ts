import { EntityId, FullEntityId, labelOf, positiveInteger } from '@/domain/kernel'

export const E_DRYING_TABLE = 'DryingTable'
export type DryingTableId = EntityId
export const DryingTableId = EntityId()
export const FullDryingTableId = FullEntityId(E_DRYING_TABLE)

/** In service, with nothing on it. */
export const DRYING_TABLE_STATUS_AVAILABLE = 'available'
/** Holds a batch or several, and another one still fits. */
export const DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE = 'partially-available'
export const DRYING_TABLE_STATUS_BUSY = 'busy'
/** Out of service. */
export const DRYING_TABLE_STATUS_UNAVAILABLE = 'unavailable'
export const DryingTableStatuses = [
  DRYING_TABLE_STATUS_AVAILABLE,
  DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE,
  DRYING_TABLE_STATUS_BUSY,
  DRYING_TABLE_STATUS_UNAVAILABLE,
] as const
export type DryingTableStatus = (typeof DryingTableStatuses)[number]

export const DRYING_TABLE_LABEL_TYPE = 'TAB'
export const DRYING_TABLE_LABEL_NUMBER_LENGTH = 2
export const DryingTableLabel = labelOf(DRYING_TABLE_LABEL_TYPE, DRYING_TABLE_LABEL_NUMBER_LENGTH)

/** The two digits that a typed number stands for. */
export const dryingTableLabelNumber = (raw: number | string) => DryingTableLabel.numberFromRaw(raw)

export const toGreenhouseNumber = positiveInteger
