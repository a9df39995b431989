/*
 * Gathers the farmer, the uncollected paperwork's harvests and the sheet controllers into one
 * object for the form screen. Reads are tied to the screen's focus. A barrel press leads through
 * two sheets in turn, and a confirmed fill level reloads the harvests, from which list and sums
 * are derived. The way from price to note is added from `useForming`.
 */
import { useIsFocused } from '@react-navigation/native'
import {
  BarrelInfoDialogResult,
  useBarrelInfoDialogController,
  useChangeBarrelFillLevelDialogController,
} from '@/app/components/barrels'
import { useFarmer, useFarmerInfoController, useFarmerPhoto } from '@/app/components/farmers'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useCurrentFacility } from '@/app/frame/queries'
import { afterSheetClose } from '@/app/kit/sheets'
import { BARREL_LOCATION_TYPE_FARMER, type Barrel, BarrelCollection } from '@/domain/collection'
import { useForming } from './useForming'
import { useGrnHarvestGroups } from './useGrnHarvestGroups'

/** What a driver goes through with the farmer before a note: what was taken, how full each barrel is, and the price. */
export const useFormGRN = () => {
  const { farmerId } = useRouteParams(ROUTES.FORM_GRN)
  const runWhen = useIsFocused()
  const { facility } = useCurrentFacility()
  const { farmer } = useFarmer({ farmerId, runWhen })
  const farmerPhoto = useFarmerPhoto({ farmer, runWhen })
  // `farmer` may still be undefined here. The harvests are read by id, and the farm names are
  // filled in when they arrive.
  const harvests = useGrnHarvestGroups({ farmerId, farmer, runWhen })
  const farmerInfo = useFarmerInfoController()
  const barrelInfo = useBarrelInfoDialogController()
  const fillLevel = useChangeBarrelFillLevelDialogController()

  const openBarrel = async (barrel: Barrel) => {
    // The fill level that was given at the farmer stays as it is once the barrel has left.
    const isFillLevelEditable = barrel.location.type === BARREL_LOCATION_TYPE_FARMER
    const answer = await barrelInfo.open({ barrel, isFillLevelEditable })
    // Closing the sheet, or any other answer, ends it here.
    if (answer !== BarrelInfoDialogResult.ChangeFillLevel) return
    // The first sheet has to be gone before the second one opens.
    await afterSheetClose()
    // Closes the sheet and reads the harvests again; without the reload the old volume and weight
    // would remain in the list and in the price.
    const onConfirm = () => {
      fillLevel.resolve()
      harvests.load()
    }
    void fillLevel.open({ barrel, onConfirm })
  }

  return {
    title: t('field.farmerFormGRN.headerTitle'),
    facility,
    farmerName: farmer?.name.getFullName() ?? '',
    farmerPhoto,
    farmerInfo,
    showFarmer: farmer && (() => void farmerInfo.open({ farmer, isOnline: false })),
    harvests,
    barrels: new BarrelCollection(harvests.result.flatMap(({ barrels }) => barrels)),
    // Drops the promise, as a press handler has no use for it.
    openBarrel: (barrel: Barrel) => void openBarrel(barrel),
    barrelInfo,
    fillLevel,
    ...useForming(farmerId),
  }
}
