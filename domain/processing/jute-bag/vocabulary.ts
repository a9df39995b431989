import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_JUTE_BAG = 'JuteBag'
export type JuteBagId = EntityId
export const JuteBagId = EntityId()
export const FullJuteBagId = FullEntityId(E_JUTE_BAG)

/** Open: shares of batches go in and out. */
export const JUTE_BAG_STATUS_BAGGING = 'bagging'
/** Closed with its total weight. */
export const JUTE_BAG_STATUS_SEALED = 'sealed'
export const JUTE_BAG_STATUS_ADDED_TO_SHIPMENT = 'added-to-shipment'
export const JUTE_BAG_STATUS_SHIPPED = 'shipped'
/** Damaged and thrown away with what was in it. */
export const JUTE_BAG_STATUS_DISCARDED = 'discarded'
export const JuteBagStatuses = [
  JUTE_BAG_STATUS_BAGGING,
  JUTE_BAG_STATUS_SEALED,
  JUTE_BAG_STATUS_ADDED_TO_SHIPMENT,
  JUTE_BAG_STATUS_SHIPPED,
  JUTE_BAG_STATUS_DISCARDED,
] as const
export type JuteBagStatus = (typeof JuteBagStatuses)[number]

export const JUTE_BAG_CONTENTS_STATUS_EMPTY = 'empty'
export const JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED = 'partially-filled'
/** Nothing more goes in, whatever the bag weighs. */
export const JUTE_BAG_CONTENTS_STATUS_FULL = 'full'
export const JuteBagContentsStatuses = [
  JUTE_BAG_CONTENTS_STATUS_EMPTY,
  JUTE_BAG_CONTENTS_STATUS_PARTIALLY_FILLED,
  JUTE_BAG_CONTENTS_STATUS_FULL,
] as const
export type JuteBagContentsStatus = (typeof JuteBagContentsStatuses)[number]
