/*
 * Asks whether to leave the facility or stay, with the number of barrels passed to the title. Back
 * and the left button resolve with `Stay`, the right one with `Leave`; acting on the answer is up
 * to the opener.
 */
import { BottomSheet } from '@/app/kit/sheets'
import { SheetChoice } from '../SheetChoice'
import { SheetQuestion } from '../SheetQuestion'
import {
  type LeaveFacilityOnPickupController,
  LeaveFacilityOnPickupDialogResult,
} from './useLeaveFacilityOnPickupController'
import { useLeaveFacilityOnPickupDialogCopy } from './useLeaveFacilityOnPickupDialogCopy'

/** The barrels are in the car: does the driver leave now? */
export function LeaveFacilityOnPickupDialog({ controller }: { controller: LeaveFacilityOnPickupController }) {
  const { ref, isOpen, data, resolve } = controller
  // The fallback covers both a sheet without data, which shows nothing, and data without a count,
  // which does pass 0 to the title.
  const copy = useLeaveFacilityOnPickupDialogCopy(data?.barrelsCount ?? 0)
  if (!data) return null

  const stay = () => resolve(LeaveFacilityOnPickupDialogResult.Stay)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={stay}>
      <SheetQuestion title={copy.titleLabel} subtitle={copy.subtitleLabel} />
      <SheetChoice
        keep={{ label: copy.stayLabel, onPress: stay }}
        go={{ label: copy.leaveLabel, onPress: () => resolve(LeaveFacilityOnPickupDialogResult.Leave) }}
      />
    </BottomSheet>
  )
}
