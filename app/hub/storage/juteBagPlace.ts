import { JUTE_BAG_STATUS_DISCARDED, JUTE_BAG_STATUS_SHIPPED, type JuteBag } from '@/domain/processing'

export const JuteBagPlace = {
  Storage: 'storage',
  Greenhouse: 'greenhouse',
  Shipped: 'shipped',
  Discarded: 'discarded',
} as const
export type JuteBagPlace = (typeof JuteBagPlace)[keyof typeof JuteBagPlace]

export const JUTE_BAG_PLACE_ORDER = Object.values(JuteBagPlace)

/** A bag that waits for its lorry in a cocoon is still in the storage. */
export const juteBagPlace = ({ storageId, status }: Pick<JuteBag, 'storageId' | 'status'>): JuteBagPlace => {
  if (storageId) return JuteBagPlace.Storage
  if (status === JUTE_BAG_STATUS_SHIPPED) return JuteBagPlace.Shipped
  if (status === JUTE_BAG_STATUS_DISCARDED) return JuteBagPlace.Discarded
  return JuteBagPlace.Greenhouse
}
