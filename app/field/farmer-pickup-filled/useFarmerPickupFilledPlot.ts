/*
 * Collects barrels filled from one plot and records them together as one harvest. The list comes
 * from useFarmHarvestList, where a listed barrel carries its own fill level; changing that level
 * opens a dialog, and scanning is paused meanwhile. Confirming first asks for the hours at the
 * farmer and the quality result, and submits only after an answer.
 */
import { useSelector } from 'react-redux'
import {
  DoubleScanDialogChangeButtonType,
  HarvestPickupDialogResult,
  qualityOf,
  useChangeBarrelFillLevelDialogController,
  useHarvestPickupController,
} from '@/app/components/barrels'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { selectUserRoles } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useScanning } from '@/app/scanning'
import { type Barrel, BarrelLocation, pickUpHarvest } from '@/domain/collection'
import { USER_ROLE_FIELD_AGENT } from '@/domain/kernel'
import { asFullAsListed, useFarmHarvestList } from '../farmer-pickup/useFarmHarvestList'

/** The way of a plot's cocoa into one harvest, whose barrels wait at the farmer until the note is signed. */
export const useFarmerPickupFilledPlot = () => {
  const { farmerId, farmId } = useRouteParams(ROUTES.FARMER_PICKUP_FILLED_PLOT)
  const allowQualityControl = useSelector(selectUserRoles).includes(USER_ROLE_FIELD_AGENT)
  const { load, farm, origin, list } = useFarmHarvestList({ farmerId, farmId })
  const fillLevel = useChangeBarrelFillLevelDialogController()
  const harvestPickup = useHarvestPickupController()
  const changeFillLevel = (barrel: Barrel) => void fillLevel.open({ barrel, onConfirm: fillLevel.resolve })

  const scan = useScanning({
    ...list,
    isOnline: false,
    load,
    isPaused: fillLevel.isOpen,
    changeButton: DoubleScanDialogChangeButtonType.ChangeFillLevel,
    onChanged: changeFillLevel,
    // Goes to the farmer's page by name and not one step back, because the plot selection may lie
    // in between.
    onSubmitted: () => navigate(ROUTES.FARMER, { farmerId }),
  })

  const confirm = async () => {
    // Without a plot there is nothing to record the harvest under, for instance while the farms
    // are still loading, so the dialog does not even open.
    if (!origin) return
    // The dialog reports the hours through a callback, apart from its answer. If it never calls
    // back, 0 is recorded, and a new confirm starts from 0 again.
    let hoursAtFarmer = 0
    const answer = await harvestPickup.open({
      allowQualityControl,
      setHoursAtFarmer(hours) {
        hoursAtFarmer = hours
      },
    })
    // A dialog that closes without an answer counts as a cancel, and nothing is submitted.
    if (!answer || answer === HarvestPickupDialogResult.Cancel) return
    scan.submitTogether(barrels =>
      pickUpHarvest(origin, asFullAsListed(barrels), {
        hoursAtFarmer,
        qualityControlPassedStatus: qualityOf(answer),
      }),
    )
  }

  return {
    copy: {
      title: t('field.farmerPickupFilled.headerTitle'),
      subtitle: farm && t('field.farmerPickupFilled.fromPlot', { plotName: farm.name }),
      confirmLabel: t('field.farmerPickupFilled.confirmCtaLabel'),
    },
    scan,
    openPicker: scan.pickerFor({ location: BarrelLocation.farmer(farmerId) }),
    changeFillLevel,
    confirm: () => void confirm(),
    fillLevel,
    harvestPickup,
  }
}
