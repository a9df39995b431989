import { useIsFocused } from '@react-navigation/native'
import { useMemo } from 'react'
import { useFarmer, useFarmerFarms } from '@/app/components/farmers'
import type { ROUTES, RouteParams } from '@/app/core/routes'
import { allOf } from '@/app/frame/queries'
import type { ListStep } from '@/app/scanning'
import { type AsyncBarrelCollection, type Barrel, FarmHarvestAsyncBarrelCollection } from '@/domain/collection'
import { errAsync, NotFound } from '@/domain/kernel'

/** The barrels that one farm has filled. They are listed as filled copies, so that people can say how full each one is. */
export const useFarmHarvestList = ({ farmerId, farmId }: RouteParams[typeof ROUTES.FARMER_PICKUP_FILLED_PLOT]) => {
  const isFocused = useIsFocused()
  const farmer = useFarmer({ farmerId, runWhen: isFocused })
  const farms = useFarmerFarms({ farmer: farmer.farmer, runWhen: isFocused })
  const farm = farms.result?.find(({ id }) => id === farmId)
  const plotId = farm?.plotId
  const origin = plotId ? { farmerId, plotId } : undefined

  return {
    load: allOf(farmer, farms),
    farm,
    origin,
    list: {
      pretend: true,
      accept: (barrel: Barrel) =>
        origin ? barrel.pretend().fillWithHarvest(origin) : errAsync(new NotFound(`No active farm ${farmId}`)),
      collectionFactory: useMemo(
        () => (plotId ? () => FarmHarvestAsyncBarrelCollection.new(farmerId, plotId) : undefined),
        [farmerId, plotId],
      ),
      addBarrelToCollection: (barrels: AsyncBarrelCollection, barrel: Barrel) =>
        (barrels as FarmHarvestAsyncBarrelCollection).addAndFillWithHarvest(barrel),
    },
  }
}

/** The barrels to be recorded, each as full as the list says. */
export const asFullAsListed = (barrels: Parameters<ListStep<unknown>>[0]) =>
  barrels.map(({ stored, listed }) => ({ barrel: stored, volumeInLiters: listed.harvest?.volumeInLiters }))
