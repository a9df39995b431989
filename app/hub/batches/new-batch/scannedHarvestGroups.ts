import type { FarmHarvestOrigin } from '@/app/components/farm-harvests'
import type { Barrel, BarrelId, FarmHarvest } from '@/domain/collection'

/** One harvest of the batch that is being made. */
export type ScannedHarvestGroup = {
  farmHarvest: FarmHarvest
  /** That of the farm where it grew. */
  plotName: string
  farmerName: string
  /** The newest scan first. */
  barrels: Barrel[]
}

/** By the harvest that a barrel was accepted with, and the one that was scanned last on top. */
export const groupByHarvest = (
  barrels: readonly Barrel[],
  origins: ReadonlyMap<BarrelId, FarmHarvestOrigin>,
): ScannedHarvestGroup[] => {
  const groups = new Map<string, ScannedHarvestGroup>()
  for (const barrel of barrels.toReversed()) {
    const origin = origins.get(barrel.id)
    if (!origin) continue
    const { farmHarvest, farm, farmer } = origin
    const group = groups.get(farmHarvest.id)
    if (group) group.barrels.push(barrel)
    else {
      const farmerName = farmer.name.getFullName()
      groups.set(farmHarvest.id, { farmHarvest, plotName: farm.name, farmerName, barrels: [barrel] })
    }
  }
  return [...groups.values()]
}
