import { MarkedBarrelItem } from '@/app/components/barrels/sheets'
import { SheetChoice } from '@/app/components/barrels/sheets/SheetChoice'
import { SheetQuestion } from '@/app/components/barrels/sheets/SheetQuestion'
import { t } from '@/app/core/texts'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

export const ResetBarrelResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type ResetBarrelResult = (typeof ResetBarrelResult)[keyof typeof ResetBarrelResult]

export const useResetBarrelController = () => useModalController<{ barrel: Barrel }, ResetBarrelResult>()

/** Asks before a barrel, and what is in it, is given up. */
export function ResetBarrelDialog({ controller }: { controller: ReturnType<typeof useResetBarrelController> }) {
  const { ref, isOpen, data, resolve } = controller
  const copy = useResetBarrelDialogCopy()
  if (!data) return null

  const { barrel } = data
  const cancel = () => resolve(ResetBarrelResult.Cancel)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <MarkedBarrelItem barrel={barrel} />
      <SheetQuestion title={copy.confirmLabel(barrel.harvest !== undefined)} />
      <SheetChoice
        keep={{ label: copy.cancelCtaLabel, onPress: cancel }}
        go={{ label: copy.confirmCtaLabel, onPress: () => resolve(ResetBarrelResult.Confirm) }}
      />
    </BottomSheet>
  )
}

const useResetBarrelDialogCopy = () => ({
  confirmLabel: (hasHarvest: boolean) =>
    t(hasHarvest ? 'general.nfcTags.inspect.resetWithHarvestConfirm' : 'general.nfcTags.inspect.resetConfirm'),
  confirmCtaLabel: t('common.yes'),
  cancelCtaLabel: t('common.no'),
})
