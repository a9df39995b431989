/*
 * Gives the four places a jute bag can be in, together with the entity query that finds the bags
 * of each. Greenhouse, shipped and discarded ask for an undefined storageId, and the status then
 * tells those three apart.
 */
import type { EntityQuery } from '@/domain/kernel'
import { JUTE_BAG_STATUS_DISCARDED, JUTE_BAG_STATUS_SHIPPED, type JuteBag, JuteBagStatuses } from '@/domain/processing'

export const JuteBagPlace = {
  Storage: 'storage',
  Greenhouse: 'greenhouse',
  Shipped: 'shipped',
  Discarded: 'discarded',
} as const
export type JuteBagPlace = (typeof JuteBagPlace)[keyof typeof JuteBagPlace]

/**
 * Follows the order of the keys above, so moving a key reorders whatever walks this list.
 */
export const JUTE_BAG_PLACE_ORDER = Object.values(JuteBagPlace)

const GONE_STATUSES: readonly string[] = [JUTE_BAG_STATUS_SHIPPED, JUTE_BAG_STATUS_DISCARDED]

/** The bags of each place. One that waits for its lorry in a cocoon is still in the storage. */
export const juteBagsIn: Record<JuteBagPlace, EntityQuery<JuteBag>> = {
  [JuteBagPlace.Storage]: { '%storageId': '' },
  [JuteBagPlace.Greenhouse]: {
    storageId: undefined,
    status: JuteBagStatuses.filter(status => !GONE_STATUSES.includes(status)),
  },
  [JuteBagPlace.Shipped]: { storageId: undefined, status: JUTE_BAG_STATUS_SHIPPED },
  [JuteBagPlace.Discarded]: { storageId: undefined, status: JUTE_BAG_STATUS_DISCARDED },
}
