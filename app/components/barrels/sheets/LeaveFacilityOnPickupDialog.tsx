/*
 * Asks the driver, once barrels are picked up, whether to leave the facility, and returns Leave or
 * Stay through the controller. The count in the data serves the title alone. Acting on the answer
 * is left to the caller.
 */
import { t } from '@/app/core/texts'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetChoice } from './SheetChoice'
import { SheetQuestion } from './SheetQuestion'

export const LeaveFacilityOnPickupDialogResult = { Leave: 'leave', Stay: 'stay' } as const
export type LeaveFacilityOnPickupDialogResult =
  (typeof LeaveFacilityOnPickupDialogResult)[keyof typeof LeaveFacilityOnPickupDialogResult]

type LeaveFacilityOnPickupDialogData = { barrelsCount?: number }

export const useLeaveFacilityOnPickupController = () =>
  useModalController<LeaveFacilityOnPickupDialogData, LeaveFacilityOnPickupDialogResult>()
type LeaveFacilityOnPickupController = ReturnType<typeof useLeaveFacilityOnPickupController>

/** The barrels are in the car: does the driver leave now? */
export function LeaveFacilityOnPickupDialog({ controller }: { controller: LeaveFacilityOnPickupController }) {
  const { ref, isOpen, data, resolve } = controller
  // The fallback to 0 covers two cases: no data yet, when nothing is drawn, and data without a
  // count, when the title is really shown for 0 barrels.
  const copy = useLeaveFacilityOnPickupDialogCopy(data?.barrelsCount ?? 0)
  if (!data) return null

  // The back action gives the same answer as the stay button, so Leave needs a deliberate press.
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

/**
 * The count goes to t as a parameter of the title; the other texts do not depend on it.
 */
const useLeaveFacilityOnPickupDialogCopy = (count: number) => ({
  titleLabel: t('general.leaveFacilityOnPickupDialog.title', { count }),
  subtitleLabel: t('general.leaveFacilityOnPickupDialog.subtitle'),
  stayLabel: t('general.leaveFacilityOnPickupDialog.stayLabel'),
  leaveLabel: t('general.leaveFacilityOnPickupDialog.leaveLabel'),
})
