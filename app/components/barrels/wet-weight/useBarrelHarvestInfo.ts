/*
 * Loads the farmer, the farm and the harvest of a barrel and folds them into one flat object for
 * display.
 */
import { useLoader } from '@/app/frame/queries'
import type { Barrel, FarmHarvest } from '@/domain/collection'
import { combineAsync, okAsync } from '@/domain/kernel'
import { useFarmHarvest } from '../../farm-harvests'

type HarvestInfo = Pick<FarmHarvest, 'harvestDate' | 'qualityControlStatus'> & { farmerName: string; farmName: string }

/** Whose harvest a barrel belongs to. It is known as a whole or not at all. */
export const useBarrelHarvestInfo = ({ barrel }: { barrel?: Barrel }) => {
  const { getFarmHarvestById } = useFarmHarvest()
  const farmHarvestId = barrel?.farmHarvestId
  const { result, isCurrent, loading } = useLoader<HarvestInfo | undefined>(
    {},
    {
      name: 'useBarrelHarvestInfo',
      initial: undefined,
      key: [barrel?.id, farmHarvestId],
      // No barrel, or one without a harvest, is an ordinary answer of `undefined` and not an
      // error.
      read: () => {
        if (!barrel || !farmHarvestId) return okAsync(undefined)
        return combineAsync(barrel.getHarvestFarmer(), barrel.getHarvestFarm(), getFarmHarvestById(farmHarvestId)).map(
          ([farmer, farm, { harvestDate, qualityControlStatus }]) => ({
            farmerName: farmer.name.getFullName(),
            farmName: farm.name,
            harvestDate,
            qualityControlStatus,
          }),
        )
      },
    },
  )
  // A result that is no longer current is held back, so that the farmer of one barrel does not
  // show up beside the next.
  return { info: isCurrent ? result : undefined, isLoading: loading }
}
