import type { FarmHarvest, FarmHarvestBarrelHistoryItem, Grn } from '@/domain/collection'
import { combineAsync, type EntityManager, okAsync, type ResultAsync } from '@/domain/kernel'
import { Farm, Farmer, Plot, type PlotId, Village } from '@/domain/registry'

/** What one harvest adds to a note. */
export type GrnHarvest = {
  plotId: PlotId
  volumeInLiters: number
  /** Unknown for a harvest whose barrels were emptied without a record. */
  barrels?: readonly FarmHarvestBarrelHistoryItem[]
}

/** What a printed note tells besides the note itself. */
export type GrnLabelSources = {
  harvests: readonly GrnHarvest[]
  farmer: Farmer
  farms: readonly Farm[]
  villageName: string
}

const MAX_FARMS = 100

/** Reads it from the handset's own store. One thing that is missing is enough to fail: nobody signs for half a note. */
export const loadGrnLabelSources = (em: EntityManager, grn: Grn): ResultAsync<GrnLabelSources> =>
  grn.getFarmHarvests().andThen(farmHarvests => {
    const [first] = farmHarvests.exportArray()
    return combineAsync(
      farmHarvests.eachAsync(readGrnHarvest),
      Farmer.loadById<Farmer>(grn.farmerId),
      first ? loadVillageName(first.plotId) : okAsync(''),
      em.findMany(Farm, { farmerId: grn.farmerId, $limit: MAX_FARMS }),
    ).map(([harvests, farmer, villageName, farms]) => ({ harvests, farmer, villageName, farms }))
  })

export const readGrnHarvest = (harvest: FarmHarvest): ResultAsync<GrnHarvest> =>
  harvest.getBarrelsHistory().andThen(barrels =>
    harvest.getVolumeInLiters().map(volumeInLiters => {
      // A rejected harvest keeps its litres, but its barrels are empty.
      const isUnknown = barrels?.length === 0 && volumeInLiters > 0
      return { plotId: harvest.plotId, volumeInLiters, barrels: isUnknown ? undefined : barrels }
    }),
  )

const loadVillageName = (plotId: PlotId): ResultAsync<string> =>
  Plot.loadById<Plot>(plotId)
    .andThen(({ villageId }) => Village.loadById<Village>(villageId))
    .map(({ name }) => name)
