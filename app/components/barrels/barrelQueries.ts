import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  BARREL_LOCATION_STATUS_AVAILABLE,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  BARREL_LOCATION_STATUS_AWAITING_CLEANING,
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
  BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL,
  Barrel,
  type BarrelContentsStatus,
  BarrelLocation,
  BarrelLocationStatuses,
  barrelLabelNumber,
  FARM_HARVEST_STATUS_AWAITING_FERMENTATION,
  FARM_HARVEST_STATUS_ESCALATED,
  FarmHarvest,
} from '@/domain/collection'
import {
  combineAsync,
  type EntityId,
  type EntityManager,
  type EntityQuery,
  type FacilityId,
  ResultAsync,
  uniq,
} from '@/domain/kernel'
import { findByLabelNumber } from '../findByLabelNumber'

/** Answers whether a screen can take a barrel, as a failure or not. It must leave the barrel as it is. */
export type AcceptBarrel = (barrel: Barrel) => ResultAsync<unknown>

type PageOptions = { offset?: number; limit?: number }

const IN_WORK = BarrelLocationStatuses.filter(status => status !== BARREL_LOCATION_STATUS_AVAILABLE)

const NONE_ON_SITE = {
  escalatedCount: 0,
  toCheckInCount: 0,
  toBatchCount: 0,
  dirtyCount: 0,
  anaerobicCount: 0,
  toQualityCheckCount: 0,
  availableCount: 0,
}
type OnSiteCounts = typeof NONE_ON_SITE & { total: number }

export const filterAcceptableBarrels = (barrels: readonly Barrel[], accept: AcceptBarrel): ResultAsync<Barrel[]> =>
  ResultAsync.fromSafePromise(
    Promise.all(barrels.map(barrel => accept(barrel))).then(answers =>
      barrels.filter((_, index) => answers[index]?.isOk()),
    ),
  )

/** What has to be done next with a barrel at the facility, if anything. */
const nextStepOf = (barrel: Barrel, harvest?: FarmHarvest): keyof typeof NONE_ON_SITE | undefined => {
  if (barrel.harvest?.escalationStatus || harvest?.status === FARM_HARVEST_STATUS_ESCALATED) return 'escalatedCount'
  switch (barrel.locationStatus) {
    case BARREL_LOCATION_STATUS_AWAITING_CHECKIN:
      return 'toCheckInCount'
    case BARREL_LOCATION_STATUS_AWAITING_CLEANING:
      return 'dirtyCount'
    case BARREL_LOCATION_STATUS_AWAITING_QUALITY_CONTROL:
      return 'toQualityCheckCount'
    case BARREL_LOCATION_STATUS_AWAITING_FERMENTATION:
      if (harvest?.ensureIsReadyForBatch().isOk()) return 'toBatchCount'
      return harvest?.status === FARM_HARVEST_STATUS_AWAITING_FERMENTATION ? 'anaerobicCount' : undefined
    default:
      return undefined
  }
}

/** How the screens find and count barrels in the store. */
export const barrelQueries = (em: EntityManager) => {
  const countBarrels = (query: EntityQuery<Barrel>) => em.count(Barrel, { ...query })
  const countAwaitingCheckIn = (
    facilityId: FacilityId,
    contentsStatus: BarrelContentsStatus,
    more?: EntityQuery<Barrel>,
  ) =>
    countBarrels({
      location: BarrelLocation.facility(facilityId),
      locationStatus: BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
      contentsStatus,
      ...more,
    })

  return {
    countBarrels,

    /** By the number as it was typed. */
    findBarrelByLabelNumber: (typed: number | string) => findByLabelNumber(em, Barrel, barrelLabelNumber(typed)),

    /** One page of the barrels that match, without those that are not accepted: by label, or in the query's own order. */
    findAcceptableBarrels(
      query: EntityQuery<Barrel>,
      accept?: AcceptBarrel,
      { offset = 0, limit = 50 }: PageOptions = {},
    ): ResultAsync<Barrel[]> {
      const page = em.findMany(Barrel, { $orderBy: ['labelNumber'], ...query, $limit: limit, $offset: offset })
      return accept ? page.andThen(barrels => filterAcceptableBarrels(barrels, accept)) : page
    },

    /**
     * The barrels of a facility by what has to be done next. No query knows how long a harvest has fermented, so they are
     * looked at; only those that wait for a driver, which may be thousands, are counted in the store.
     */
    getBarrelsOnSiteCount(facilityId: FacilityId): ResultAsync<OnSiteCounts> {
      const location = BarrelLocation.facility(facilityId)
      return combineAsync(
        countBarrels({ location, locationStatus: BARREL_LOCATION_STATUS_AVAILABLE }),
        em.findMany(Barrel, { location, locationStatus: IN_WORK }),
      ).andThen(([availableCount, barrels]) => {
        const harvestIds = uniq(barrels.flatMap(({ farmHarvestId }) => farmHarvestId ?? []))
        return em.findMany(FarmHarvest, harvestIds).map(harvests => {
          const byId = new Map<EntityId | undefined, FarmHarvest>(harvests.map(harvest => [harvest.id, harvest]))
          const counts = { ...NONE_ON_SITE, availableCount, total: availableCount + barrels.length }
          for (const barrel of barrels) {
            const step = nextStepOf(barrel, byId.get(barrel.farmHarvestId))
            if (step) counts[step]++
          }
          return counts
        })
      })
    },

    getBarrelsToCheckInCount: (facilityId: FacilityId) =>
      combineAsync(
        countAwaitingCheckIn(facilityId, BARREL_CONTENTS_STATUS_EMPTY),
        countAwaitingCheckIn(facilityId, BARREL_CONTENTS_STATUS_DIRTY),
        countAwaitingCheckIn(facilityId, BARREL_CONTENTS_STATUS_FILLED),
      ).map(([emptyBarrelsCount, dirtyBarrelsCount, filledBarrelsCount]) => ({
        emptyBarrelsCount,
        dirtyBarrelsCount,
        filledBarrelsCount,
        total: emptyBarrelsCount + dirtyBarrelsCount + filledBarrelsCount,
      })),

    getBarrelsToCleanCount: (facilityId: FacilityId) =>
      countBarrels({
        location: BarrelLocation.facility(facilityId),
        locationStatus: BARREL_LOCATION_STATUS_AWAITING_CLEANING,
        contentsStatus: BARREL_CONTENTS_STATUS_DIRTY,
      }),

    getBarrelsToWeighCount: (facilityId: FacilityId, farmHarvestId: EntityId) =>
      countAwaitingCheckIn(facilityId, BARREL_CONTENTS_STATUS_FILLED, { farmHarvestId }),
  }
}
