/*
 * Groups barrels that aren't filled by the person or place they are tied to, and then by time
 * where that matters. The builders each make groups by id, look up the names belonging to the ids,
 * and let toSources turn every time bucket into a source. An owner who can't be found still gets a
 * card, only without a name, so that the barrels don't vanish from the list.
 */
import { fullNameOf, userIn } from '@/app/frame/queries/facilityUser'
import type { FacilityUsers } from '@/client'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_LOCATION_TYPE_FARMER,
  type Barrel,
  BarrelCollection,
  BarrelLocation,
} from '@/domain/collection'
import { type CDateTime, entityManager, groupBy, type ResultAsync } from '@/domain/kernel'
import { Farmer } from '@/domain/registry'
import { findByIds } from './findByIds'
import { splitByRoundedLocationChangeTime, splitByRoundedPickupTime, type TimeBucket } from './timeBuckets'
import {
  type BarrelSource,
  type BarrelSourceOwner,
  type BarrelSourceSet,
  BarrelSourceType,
  toSourceSet,
} from './vocabulary'

/**
 * One owner gives as many sources as there are buckets. There is a single subgroup without a plot,
 * so a fixed key will do.
 */
const toSources = (id: string | undefined, owner: BarrelSourceOwner, buckets: readonly TimeBucket[]): BarrelSource[] =>
  buckets.map(({ time, timeAgo, barrels }) => ({
    key: groupKey(id, time),
    group: { ...owner, time, timeAgo },
    subgroups: [{ key: '0', barrels: new BarrelCollection(barrels) }],
  }))

/**
 * The time is part of the key because one owner can have several cards. With id "f1" and a time of
 * 5000 ms it is "f15000"; without a time the number is 0, giving "f10".
 */
export const groupKey = (id: string | undefined, time?: CDateTime): string => `${id ?? ''}${time?.toMillis() ?? 0}`

/** Who brought the barrels to the farmer, and when. */
export const buildEmptySourceSetsAtFarmer = (
  barrels: readonly Barrel[],
  findUsers: () => ResultAsync<FacilityUsers>,
): ResultAsync<BarrelSourceSet> =>
  findUsers().map(users => {
    // By driver before time, so two drivers who came in the same half hour keep separate cards.
    const drivers = [...groupBy(barrels, ({ pickedUpBy }) => pickedUpBy)]
    return toSourceSet(
      drivers.flatMap(([userId, brought]) => {
        const driver = { type: BarrelSourceType.Driver, userId, userName: fullNameOf(userIn(users, userId)) }
        return toSources(userId, driver, splitByRoundedLocationChangeTime(brought))
      }),
    )
  })

/** To which farmers the barrels went, and when. */
export const buildEmptySourceSetsDeliveredOnTrip = (barrels: readonly Barrel[]): ResultAsync<BarrelSourceSet> => {
  // Barrels that are no longer at a farmer drop out here and are missing from the count as well.
  const delivered = barrels.filter(({ location }) => BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, location))
  const receivers = groupBy(delivered, ({ location }) => location.id)
  return findByIds(Farmer, [...receivers.keys()]).map(farmers =>
    toSourceSet(
      [...receivers].flatMap(([id, received]) => {
        const farmer = { type: BarrelSourceType.Farmer, farmer: farmers.get(id) }
        return toSources(id, farmer, splitByRoundedLocationChangeTime(received))
      }),
    ),
  )
}

/** Where the barrels were picked up. For dirty ones it matters when, since they don't stay usable. */
export const buildEmptySourceSetsInCar = (
  barrels: readonly Barrel[],
  contentsStatus: Barrel['contentsStatus'],
): ResultAsync<BarrelSourceSet> => {
  const isFromFarmer = ({ pickedUpFrom }: Barrel) => BarrelLocation.is(BARREL_LOCATION_TYPE_FARMER, pickedUpFrom)
  const placeOf = ({ pickedUpFrom }: Barrel) => pickedUpFrom?.id
  // Farmers and facilities are kept apart because their names are found in different ways: farmers
  // by one query for all, a facility straight from the entity manager.
  const fromFarmers = groupBy(barrels.filter(isFromFarmer), placeOf)
  // Takes all that the first group left over. Barrels without a pickup place share the key
  // undefined.
  const fromFacilities = groupBy(
    barrels.filter(barrel => !isFromFarmer(barrel)),
    placeOf,
  )
  // Barrels that aren't dirty stay in one bucket without a time, so each place has one card for
  // them.
  const split = (found: readonly Barrel[]): TimeBucket[] =>
    contentsStatus === BARREL_CONTENTS_STATUS_DIRTY ? splitByRoundedPickupTime(found) : [{ barrels: found }]

  return findByIds(Farmer, [...fromFarmers.keys()]).map(farmers =>
    toSourceSet([
      ...[...fromFarmers].flatMap(([id, found]) =>
        toSources(id, { type: BarrelSourceType.Farmer, farmer: farmers.get(id) }, split(found)),
      ),
      ...[...fromFacilities].flatMap(([id, found]) => {
        // A facility that can't be found becomes undefined rather than an error, so it costs the
        // card its name and not the whole list.
        const facility = id ? entityManager().getFacility(id).unwrapOr(undefined) : undefined
        return toSources(id, { type: BarrelSourceType.Facility, facility }, split(found))
      }),
    ]),
  )
}
