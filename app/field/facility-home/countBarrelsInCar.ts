/*
 * Counts what one person carries, split by contents. The empty and dirty counts are plain queries,
 * while the filled one needs the harvests too, since the signature is recorded there. Each count
 * fails on its own: one that fails becomes undefined and leaves the other two intact.
 */
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  Barrel,
  BarrelLocation,
  FarmHarvest,
} from '@/domain/collection'
import { type EntityManager, ok, type ResultAsync, type UserId } from '@/domain/kernel'

export type CarCounts = {
  emptyBarrelsCount?: number
  dirtyBarrelsCount?: number
  /** Only barrels whose harvest was signed for: the others can't be delivered yet. */
  filledBarrelsCount?: number
}

/** What a person carries. A count that could not be taken is missing. */
export const countBarrelsInCar = async (em: EntityManager, userId: UserId): Promise<CarCounts> => {
  const location = BarrelLocation.transit(userId)
  const filled = await countSignedFor(em, location)
  const empty = await em.count(Barrel, { location, contentsStatus: BARREL_CONTENTS_STATUS_EMPTY })
  const dirty = await em.count(Barrel, { location, contentsStatus: BARREL_CONTENTS_STATUS_DIRTY })
  return {
    filledBarrelsCount: filled.unwrapOr(undefined),
    emptyBarrelsCount: empty.unwrapOr(undefined),
    dirtyBarrelsCount: dirty.unwrapOr(undefined),
  }
}

const countSignedFor = (em: EntityManager, location: BarrelLocation): ResultAsync<number> =>
  em.findMany(Barrel, { location, contentsStatus: BARREL_CONTENTS_STATUS_FILLED }).andThen(barrels => {
    // Several barrels can share a harvest, so ids are made unique; a barrel without one adds
    // nothing. Barrels of H1, H1 and none give just H1.
    const harvestIds = [...new Set(barrels.flatMap(({ farmHarvestId }) => farmHarvestId ?? []))]
    return em.findMany(FarmHarvest, harvestIds).andThen(harvests => {
      // A harvest counts as signed for once it has a grnId. Barrels are then counted, not
      // harvests: two barrels of one signed harvest make 2.
      const signedFor = new Set<unknown>(harvests.filter(({ grnId }) => grnId).map(({ id }) => id))
      return ok(barrels.filter(({ farmHarvestId }) => signedFor.has(farmHarvestId)).length)
    })
  })
