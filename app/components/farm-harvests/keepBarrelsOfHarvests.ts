import { type Barrel, FarmHarvest } from '@/domain/collection'
import { entityManager, okAsync, type ResultAsync, uniq } from '@/domain/kernel'

/** The barrels whose harvest passes. A barrel knows its harvest by id only, so no query can tell them apart. */
export const keepBarrelsOfHarvests = (
  barrels: readonly Barrel[],
  passes: (harvest: FarmHarvest) => boolean,
): ResultAsync<Barrel[]> => {
  const ids = uniq(barrels.flatMap(({ farmHarvestId }) => farmHarvestId ?? []))
  if (ids.length === 0) return okAsync([])
  return entityManager()
    .findMany(FarmHarvest, ids)
    .map(harvests => {
      const passed = new Set(harvests.filter(passes).map(({ id }) => id))
      return barrels.filter(({ farmHarvestId }) => farmHarvestId !== undefined && passed.has(farmHarvestId))
    })
}
