import { EntityId, FullEntityId, labelOf } from '@/domain/kernel'

export const E_TUMBLER = 'Tumbler'
export type TumblerId = EntityId
export const TumblerId = EntityId()
export const FullTumblerId = FullEntityId(E_TUMBLER)

/** In service and empty. */
export const TUMBLER_STATUS_AVAILABLE = 'available'
/** Holds a batch. */
export const TUMBLER_STATUS_BUSY = 'busy'
/** Out of service and empty. */
export const TUMBLER_STATUS_UNAVAILABLE = 'unavailable'
export const TumblerStatuses = [TUMBLER_STATUS_AVAILABLE, TUMBLER_STATUS_BUSY, TUMBLER_STATUS_UNAVAILABLE] as const
export type TumblerStatus = (typeof TumblerStatuses)[number]

export const TUMBLER_LABEL_TYPE = 'TUM'
export const TUMBLER_LABEL_NUMBER_LENGTH = 2
export const TumblerLabel = labelOf(TUMBLER_LABEL_TYPE, TUMBLER_LABEL_NUMBER_LENGTH)

/** The two digits that a typed number stands for. */
export const tumblerLabelNumber = (raw: number | string) => TumblerLabel.numberFromRaw(raw)
