/*
 * Offers three ways to pick up barrels at a farmer: filled, empty and rejected. Filled and
 * rejected ones belong to a plot, so they go straight to the pick-up for a farmer with a single
 * farm and through the plot selection otherwise. Empty barrels need no plot.
 */
import { useIsFocused } from '@react-navigation/native'
import { useFarmer, useFarmerFarms } from '@/app/components/farmers'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { t } from '@/app/core/texts'
import { tellThatRoleIsNotAllowed, useScreenGuard } from '@/app/frame/guard'
import { BarrelEmptyImage, BarrelFilledImage, BarrelRejectedImage } from '@/app/kit/pictures'
import { openPickupFromFarm, type PickupOfHarvest } from './openPickupFromFarm'

/** The ways to pick up barrels at a farmer. Who has one plot need not say which. */
export const useFarmerPickup = () => {
  const { farmerId } = useRouteParams(ROUTES.FARMER_PICKUP)
  const isFocused = useIsFocused()
  const guard = useScreenGuard({ isOnline: false })
  const { canRejectAtFarmer } = useSdkPermissions()
  const load = useFarmer({ farmerId, runWhen: isFocused })
  const farms = useFarmerFarms({ farmer: load.farmer, runWhen: isFocused })
  const [farm, ...otherFarms] = farms.result ?? []
  // Only a single farm counts: [A] leaves otherFarms empty and gives A, while [A, B] gives
  // undefined. An empty or missing list gives undefined too, because farm itself is then
  // undefined.
  const onlyFarm = otherFarms.length === 0 ? farm : undefined

  // On the way through the plot selection, which travels along, so that screen can open the right
  // pick-up afterwards.
  const pickUpHarvest = (which: PickupOfHarvest) => {
    if (onlyFarm) openPickupFromFarm(which, { farmerId, farmId: onlyFarm.id })
    else navigate(ROUTES.FARMER_PICKUP_SELECT_PLOT, { farmerId, which })
  }

  return {
    copy: {
      title: t('field.farmerPickup.headerTitle'),
      subtitle: t('field.farmerPickup.headerSubtitle'),
      question: t('field.farmerPickup.barrelsTypeList.title'),
    },
    guard,
    load,
    isLoading: farms.loading,
    showBarrels: () => navigate(ROUTES.BARRELS_AT_FARMER, { farmerId }),
    cards: [
      {
        image: BarrelFilledImage,
        title: t('field.farmerPickup.cards.filled'),
        subtitle: t('field.farmerPickup.cards.filledSubtitle'),
        onPress: () => pickUpHarvest('filled'),
      },
      {
        image: BarrelEmptyImage,
        title: t('field.farmerPickup.cards.empty'),
        subtitle: t('field.farmerPickup.cards.emptySubtitle'),
        onPress: () => navigate(ROUTES.FARMER_PICKUP_EMPTY, { farmerId }),
      },
      {
        image: BarrelRejectedImage,
        title: t('field.farmerPickup.cards.rejected'),
        subtitle: t('field.farmerPickup.cards.rejectedSubtitle'),
        // The card stays in the list without the permission; pressing it then tells the user that
        // the role is not allowed, and no screen opens.
        onPress: () => (canRejectAtFarmer ? pickUpHarvest('rejected') : tellThatRoleIsNotAllowed()),
      },
    ],
  }
}
