/*
 * Puts one button on screen for each way of opening a barrel sheet. Each sheet has a controller
 * made by its own hook, and the same controller goes to the dialog mounted at the end. A press
 * calls open on the controller with sample data, which is how that data reaches the dialog. What
 * open returns is dropped, as nothing here acts on the answer.
 */
import {
  BarrelsLeftDialog,
  ConfirmStatusMismatchScanDialog,
  DoubleScanDialog,
  DoubleScanDialogChangeButtonType,
  LeaveFacilityOnPickupDialog,
  useBarrelsLeftController,
  useConfirmStatusMismatchScanController,
  useDoubleScanController,
  useLeaveFacilityOnPickupController,
} from '@/app/components/barrels'
import {
  ChangeBarrelFillLevelDialog,
  useChangeBarrelFillLevelDialogController,
} from '@/app/components/barrels/fill-level'
import { HarvestPickupDialog, useHarvestPickupController } from '@/app/components/barrels/harvest-pickup'
import { BarrelWetWeightDialog, useBarrelWetWeightController } from '@/app/components/barrels/wet-weight'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import type { Barrel } from '@/domain/collection'

/** The sheets that ask about barrels, each behind a button. */
export function BarrelSheetPieces({ empty, filled }: { empty: Barrel; filled: Barrel }) {
  const doubleScan = useDoubleScanController()
  const mismatch = useConfirmStatusMismatchScanController()
  const barrelsLeft = useBarrelsLeftController()
  const leaving = useLeaveFacilityOnPickupController()
  const fillLevel = useChangeBarrelFillLevelDialogController()
  const pickup = useHarvestPickupController()
  const wetWeight = useBarrelWetWeightController()
  const { ChangeFillLevel } = DoubleScanDialogChangeButtonType
  // The keys are the button labels and the values what a press does, so a new entry is enough for
  // a new button. Keys must differ within a row, since they also serve as React keys. This object
  // fills the first row, askingSheets the second.
  const sheets = {
    Twice: () => doubleScan.open({ barrel: filled, changeButton: ChangeFillLevel }),
    // The barrel passed in is expected to be one whose contents are empty, so asking for dirty
    // gives the sheet two statuses that differ.
    Status: () => mismatch.open({ barrel: empty, expectedStatus: 'dirty' }),
    Left: () => barrelsLeft.open({ barrelsLeftCount: 3 }),
    Leave: () => leaving.open({ barrelsCount: 1 }),
  }
  // The fill level sheet is given an onConfirm that resolves its controller itself. Both pickup
  // entries share one controller and one dialog, and differ only in whether quality control is
  // allowed.
  const askingSheets = {
    'Fill level': () => fillLevel.open({ barrel: filled, onConfirm: () => fillLevel.resolve() }),
    // The weight is in grams: 45_678 is 45.678 kg, so the sheet gets a value that isn't a whole
    // number of kilos.
    Weight: () => wetWeight.open({ barrel: filled, totalWeightInGrams: 45_678 }),
    'Pick up': () => pickup.open({ allowQualityControl: true, setHoursAtFarmer: () => {} }),
    'Pick up as driver': () => pickup.open({ allowQualityControl: false, setHoursAtFarmer: () => {} }),
  }

  return (
    <>
      {[sheets, askingSheets].map(row => (
        <ButtonRow key={Object.keys(row).join()}>
          {Object.entries(row).map(([label, open]) => (
            <CustomButton key={label} label={label} variant="secondary" onPress={() => void open()} />
          ))}
        </ButtonRow>
      ))}
      <DoubleScanDialog controller={doubleScan} />
      <ConfirmStatusMismatchScanDialog controller={mismatch} />
      <BarrelsLeftDialog controller={barrelsLeft} />
      <LeaveFacilityOnPickupDialog controller={leaving} />
      <ChangeBarrelFillLevelDialog controller={fillLevel} />
      <HarvestPickupDialog controller={pickup} />
      <BarrelWetWeightDialog controller={wetWeight} />
    </>
  )
}
