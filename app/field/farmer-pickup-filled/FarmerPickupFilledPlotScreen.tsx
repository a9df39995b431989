/*
 * Draws the scan screen for the filled barrels of one plot, while the hook keeps the state and
 * makes the decisions. Pressing a listed barrel and confirming both lead to dialogs, which are
 * mounted here as sheets.
 */
import { ChangeBarrelFillLevelDialog, HarvestPickupDialog, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { ScanScreen } from '@/app/scanning'
import { FarmerPickupDetailsCards } from '../farmer-pickup/FarmerPickupDetailsCards'
import { useFarmerPickupFilledPlot } from './useFarmerPickupFilledPlot'

/** Where a driver collects the cocoa that a farmer has put into barrels. */
export function FarmerPickupFilledPlotScreen() {
  // What is left in sheets includes the two dialog controllers, so the hook opens exactly the
  // dialogs that are mounted below.
  const { copy, scan, openPicker, changeFillLevel, confirm, ...sheets } = useFarmerPickupFilledPlot()
  return (
    <ScanScreen
      scan={scan}
      {...copy}
      editable
      withVolume={WhichVolume.Harvest}
      withWeight={WhichWeight.Dry}
      onBarrelPress={changeFillLevel}
      onConfirm={confirm}
      sheets={
        <>
          <ChangeBarrelFillLevelDialog controller={sheets.fillLevel} />
          <HarvestPickupDialog controller={sheets.harvestPickup} />
        </>
      }
    >
      {([farmer]) => farmer && <FarmerPickupDetailsCards farmer={farmer} onBarrelsCardPress={openPicker} />}
    </ScanScreen>
  )
}
