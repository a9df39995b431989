/*
 * Asks whether a barrel should be reset and answers with cancel or confirm. The caller opens the
 * controller with a barrel; the form sheet hands that barrel and a way to answer to the question,
 * and either button ends the caller's wait. The reset itself is left to whoever opened the dialog.
 */
import { MarkedBarrelItem } from '@/app/components/barrels/sheets'
import { SheetChoice } from '@/app/components/barrels/sheets/SheetChoice'
import { SheetQuestion } from '@/app/components/barrels/sheets/SheetQuestion'
import { t } from '@/app/core/texts'
import { FormSheet, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'

/**
 * Value and type share one name: `ResetBarrelResult.Confirm` is the value 'confirm', and as a type
 * the name means 'cancel' or 'confirm'.
 */
export const ResetBarrelResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type ResetBarrelResult = (typeof ResetBarrelResult)[keyof typeof ResetBarrelResult]

/**
 * Created by the caller, who opens it and awaits the answer, while the dialog gets the same
 * controller to show itself.
 */
export const useResetBarrelController = () => useModalController<{ barrel: Barrel }, ResetBarrelResult>()

/** Asks before a barrel, and what is in it, is given up. */
export function ResetBarrelDialog({ controller }: { controller: ReturnType<typeof useResetBarrelController> }) {
  return (
    <FormSheet controller={controller}>
      {({ barrel }, onAnswer) => <Question barrel={barrel} onAnswer={onAnswer} />}
    </FormSheet>
  )
}

type QuestionProps = { barrel: Barrel; onAnswer: (answer: ResetBarrelResult) => void }

function Question({ barrel, onAnswer }: QuestionProps) {
  const copy = useResetBarrelDialogCopy()
  return (
    <>
      <MarkedBarrelItem barrel={barrel} />
      <SheetQuestion title={copy.confirmLabel(barrel.harvest !== undefined)} />
      <SheetChoice
        readingMs={1_000}
        keep={{ label: copy.cancelCtaLabel, onPress: () => onAnswer(ResetBarrelResult.Cancel) }}
        go={{
          label: copy.confirmCtaLabel,
          onPress: () => onAnswer(ResetBarrelResult.Confirm),
        }}
      />
    </>
  )
}

/**
 * A barrel with a harvest gets a question of its own, since the harvest is given up along with it.
 */
const useResetBarrelDialogCopy = () => ({
  confirmLabel: (hasHarvest: boolean) =>
    t(hasHarvest ? 'general.nfcTags.inspect.resetWithHarvestConfirm' : 'general.nfcTags.inspect.resetConfirm'),
  confirmCtaLabel: t('common.yes'),
  cancelCtaLabel: t('common.no'),
})
