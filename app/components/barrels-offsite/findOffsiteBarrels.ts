import {
  BARREL_LOCATION_STATUS_OUTSIDE,
  BARREL_LOCATION_TYPE_FARMER,
  BARREL_LOCATION_TYPE_TRANSIT,
  Barrel,
  type BarrelLocationType,
} from '@/domain/collection'
import { type EntityId, type EntityManager, groupBy, type ResultAsync } from '@/domain/kernel'
import { Farmer } from '@/domain/registry'

/** The places away from the facility. */
export const OFFSITE_LOCATION_TYPE_ORDER = [BARREL_LOCATION_TYPE_FARMER, BARREL_LOCATION_TYPE_TRANSIT] as const
export type OffsiteLocationType = (typeof OFFSITE_LOCATION_TYPE_ORDER)[number]

/** The barrels that one farmer holds or one person carries. */
export type OffsiteBarrelsGroup = {
  key: string
  locationType: OffsiteLocationType
  /** Of the farmer or of the person. */
  holderId: EntityId
  /** Missing for a person, and for a farmer whom this handset doesn't know. */
  farmer?: Farmer
  barrelsCount: number
}

const isOffsite = (type: BarrelLocationType): type is OffsiteLocationType =>
  OFFSITE_LOCATION_TYPE_ORDER.some(offsite => offsite === type)

export const findOffsiteBarrels = (em: EntityManager): ResultAsync<OffsiteBarrelsGroup[]> =>
  em
    .findMany(Barrel, {
      location: { type: OFFSITE_LOCATION_TYPE_ORDER },
      locationStatus: BARREL_LOCATION_STATUS_OUTSIDE,
    })
    .andThen(barrels => {
      const groups = [...groupBy(barrels, ({ location: { type, id } }) => `${type}:${id}`)].flatMap(([key, held]) => {
        const { type, id } = (held[0] as Barrel).location
        return isOffsite(type) ? { key, locationType: type, holderId: id, barrelsCount: held.length } : []
      })
      const farmerIds = groups.filter(({ locationType }) => locationType === BARREL_LOCATION_TYPE_FARMER)
      return em
        .findMany(
          Farmer,
          farmerIds.map(({ holderId }) => holderId),
        )
        .map(farmers => groups.map(group => ({ ...group, farmer: farmers.find(({ id }) => id === group.holderId) })))
    })
