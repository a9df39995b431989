import { type EntityId, entityManager, ResultAsync, recordTogether } from '@/domain/kernel'
import type { Barrel } from '../barrel/Barrel'
import { FarmHarvestBarrelCollection } from '../barrel/FarmHarvestBarrelCollection'
import type { CollectOptions } from './collecting'
import { FarmHarvest } from './FarmHarvest'
import { FarmHarvestId } from './ids'

/** Where the cocoa grew, and whose it is. */
interface HarvestOrigin {
  farmerId: EntityId
  plotId: EntityId
}

/** A stored barrel, and how full the farmer has made it: to the brim when nothing is said. */
interface FilledBarrel {
  barrel: Barrel
  volumeInLiters?: number
}

/** Makes one harvest of what the farmer has put into the barrels. They stay at the farmer until the note is signed. */
export function pickUpHarvest(
  origin: HarvestOrigin,
  barrels: readonly FilledBarrel[],
  { hoursAtFarmer, ...details }: Pick<CollectOptions, 'qualityControlPassedStatus'> & { hoursAtFarmer: number },
): ResultAsync<FarmHarvest> {
  const now = entityManager().eventContextProvider.getCurrentDateTime()
  const harvestDate = now.minus({ hours: hoursAtFarmer }).toISO()
  return fillAndCollect(origin, barrels, { ...details, harvestDate, keepAtFarmer: true })
}

/** Refuses the cocoa that the farmer has put into the barrels, and takes them along dirty. */
export function pickUpRejectedHarvest(
  origin: HarvestOrigin,
  barrels: readonly FilledBarrel[],
  rejectionReason: string,
): ResultAsync<FarmHarvest> {
  return fillAndCollect(origin, barrels, { rejected: { rejectionReason } })
}

function fillAndCollect(
  { farmerId, plotId }: HarvestOrigin,
  barrels: readonly FilledBarrel[],
  options: CollectOptions,
): ResultAsync<FarmHarvest> {
  return recordTogether(on => {
    const FarmHarvests = on(FarmHarvest)
    const filled = on(FarmHarvestBarrelCollection.new(farmerId, plotId))
    return ResultAsync.combine(
      barrels.map(({ barrel, volumeInLiters }) => filled.addAndFillWithHarvest(on(barrel), volumeInLiters)),
    )
      .andThen(() => FarmHarvests.collect(FarmHarvestId.generate(), filled, options))
      .map(([harvest]) => harvest)
  })
}
