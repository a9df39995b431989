import { useFarmerFarms } from '@/app/components/farmers'
import { type Load, ownAnswer, useLoader } from '@/app/frame/queries'
import { FarmHarvestGrnCollection } from '@/domain/collection'
import type { EntityId, ResultAsync } from '@/domain/kernel'
import type { Farmer } from '@/domain/registry'
import type { GrnHarvestGroup } from './GrnHarvestList'

type HarvestGroupsOptions = { farmerId: EntityId; farmer?: Farmer; runWhen: boolean }

/** What was collected from a farmer and no note covers yet, with its barrels and the names of the farms. */
export const useGrnHarvestGroups = ({ farmerId, farmer, runWhen }: HarvestGroupsOptions) => {
  const { result: farms } = useFarmerFarms({ farmer, runWhen })
  const load = useLoader<UnsignedHarvest[]>(
    { runWhen },
    { name: 'useGrnHarvestGroups', initial: [], key: [farmerId], read: () => readHarvests(farmerId) },
  )
  const own = ownAnswer(load, [])
  const named = own.result.map(({ plotId, ...harvest }) => ({
    ...harvest,
    farmName: farms?.find(farm => farm.plotId === plotId)?.name ?? '',
  }))
  return { ...own, result: named } satisfies Load<GrnHarvestGroup[]>
}

type UnsignedHarvest = Omit<GrnHarvestGroup, 'farmName'> & { plotId: EntityId }

/** A harvest whose barrels can't be read fails it all: the farmer would agree to too small a sum. */
const readHarvests = (farmerId: EntityId): ResultAsync<UnsignedHarvest[]> =>
  FarmHarvestGrnCollection.loadUnsignedBy(farmerId).andThen(harvests =>
    harvests.eachAsync(harvest =>
      harvest
        .getBarrels()
        .map(barrels => ({ harvestId: harvest.id, plotId: harvest.plotId, barrels: barrels.exportArray() })),
    ),
  )
