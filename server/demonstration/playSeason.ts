import type { RegionId } from '@/domain'
import { Barrels } from './Barrels'
import { Collecting } from './Collecting'
import { registerStorages, registerTables, registerTumblers } from './equipment'
import { photographGrowers, registerGrowers, type StoredFile } from './growers'
import { type Equipment, Hub } from './Hub'
import { playBatches } from './playBatches'
import { playStock } from './playStock'
import { playToday } from './playToday'
import type { Season } from './Season'

interface PlayedSeason {
  photos: StoredFile[]
  equipment: Equipment
}

/** Tells a season by the domain's own commands, up to a working day in its middle. */
export async function playSeason(season: Season, regionId: RegionId): Promise<PlayedSeason> {
  const growers = await registerGrowers(season, regionId)
  const photos = await photographGrowers(season, growers)

  season.turnTo(2000, 'supervisor')
  const barrels = new Barrels(season)
  barrels.putBack(...(await barrels.register(110)))
  const tumblers = await registerTumblers(season, 9)
  const tables = await registerTables(season, 14)
  const storages = await registerStorages(season)

  const collecting = new Collecting(season, barrels)
  const equipment = { collecting, barrels, tumblers, tables, growers }
  const shipment = await playBatches(season, new Hub(season, equipment, 240_317), storages)
  await playToday(season, { barrels, collecting, growers })

  // Told last, with what is free now: so all else keeps its labels and ids, however large the stock is.
  const before = { ...equipment, collecting: new Collecting(season, barrels, 3900), growers: growers.slice(0, 12) }
  await playStock(season, new Hub(season, before, 240_401), { storages: storages.stock, shipment })
  return { photos, equipment }
}
