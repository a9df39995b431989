import {
  BARREL_LOCATION_STATUS_OUTSIDE,
  BARREL_LOCATION_TYPE_FARMER,
  BARREL_LOCATION_TYPE_TRANSIT,
  Barrel,
} from '@/domain/collection'
import { type EntityId, type EntityManager, ResultAsync } from '@/domain/kernel'
import { Farmer } from '@/domain/registry'

/** The places away from the facility. */
export const OFFSITE_LOCATION_TYPE_ORDER = [BARREL_LOCATION_TYPE_FARMER, BARREL_LOCATION_TYPE_TRANSIT] as const
export type OffsiteLocationType = (typeof OFFSITE_LOCATION_TYPE_ORDER)[number]

/** What a list shows of somebody who may be one of thousands. */
export type OffsiteFarmer = Pick<Farmer, 'name' | 'photoId'>

/** The barrels that one farmer holds or one person carries. */
export type OffsiteBarrelsGroup = {
  key: string
  locationType: OffsiteLocationType
  /** Of the farmer or of the person. */
  holderId: EntityId
  /** Missing for a person, and for a farmer whom this handset doesn't know. */
  farmer?: OffsiteFarmer
  barrelsCount: number
}

export const findOffsiteBarrels = (em: EntityManager): ResultAsync<OffsiteBarrelsGroup[]> =>
  ResultAsync.combine(OFFSITE_LOCATION_TYPE_ORDER.map(locationType => countByHolder(em, locationType))).andThen(
    counted => {
      const groups = counted.flat()
      const atFarmers = groups.filter(({ locationType }) => locationType === BARREL_LOCATION_TYPE_FARMER)
      return em
        .findFields(
          Farmer,
          ['name', 'photoId'],
          atFarmers.map(({ holderId }) => holderId),
        )
        .map(farmers => groups.map(group => ({ ...group, farmer: farmers.get(group.holderId) })))
    },
  )

/** The store counts: there may be thousands. */
const countByHolder = (em: EntityManager, locationType: OffsiteLocationType): ResultAsync<OffsiteBarrelsGroup[]> =>
  em
    .totals(
      Barrel,
      { by: 'location.id' },
      { location: { type: locationType }, locationStatus: BARREL_LOCATION_STATUS_OUTSIDE },
    )
    .map(totals =>
      [...totals].map(([id, { count: barrelsCount }]) => {
        const holderId = id as EntityId
        return { key: `${locationType}:${id}`, locationType, holderId, barrelsCount }
      }),
    )
