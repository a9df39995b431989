import { SheetChoice } from '@/app/components/barrels/sheets/SheetChoice'
import { SheetQuestion } from '@/app/components/barrels/sheets/SheetQuestion'
import { t } from '@/app/core/texts'
import { BottomSheet, useHasStood, useModalController } from '@/app/kit/sheets'
import type { TaggedEntityKind } from '../taggedEntities'

export const MarkTagDamagedResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type MarkTagDamagedResult = (typeof MarkTagDamagedResult)[keyof typeof MarkTagDamagedResult]

type MarkTagDamagedData = { kind: TaggedEntityKind; labelNumber: string }

export const useMarkTagDamagedController = () => useModalController<MarkTagDamagedData, MarkTagDamagedResult>()
type MarkTagDamagedController = ReturnType<typeof useMarkTagDamagedController>

/** Asks before a tag that works is reported as damaged. */
export function MarkTagDamagedDialog({ controller }: { controller: MarkTagDamagedController }) {
  const { ref, isOpen, opening, data, resolve } = controller
  const copy = useMarkTagDamagedDialogCopy()
  if (!data) return null

  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={() => resolve(MarkTagDamagedResult.Cancel)}>
      <SheetQuestion title={copy.confirmLabel(data)} />
      <Answers key={opening} copy={copy} onAnswer={resolve} />
    </BottomSheet>
  )
}

type AnswersProps = {
  copy: ReturnType<typeof useMarkTagDamagedDialogCopy>
  onAnswer: (answer: MarkTagDamagedResult) => void
}

function Answers({ copy, onAnswer }: AnswersProps) {
  return (
    <SheetChoice
      keep={{ label: copy.cancelCtaLabel, onPress: () => onAnswer(MarkTagDamagedResult.Cancel) }}
      go={{
        label: copy.confirmCtaLabel,
        isDisabled: !useHasStood(1_000),
        onPress: () => onAnswer(MarkTagDamagedResult.Confirm),
      }}
    />
  )
}

const useMarkTagDamagedDialogCopy = () => ({
  confirmLabel: ({ kind, labelNumber }: MarkTagDamagedData) =>
    t('general.nfcTags.markTagDamaged.confirm', { entity: t(`general.nfcTags.markTagDamaged.${kind}`), labelNumber }),
  confirmCtaLabel: t('general.nfcTags.markTagDamaged.confirmCta'),
  cancelCtaLabel: t('general.nfcTags.markTagDamaged.cancelCta'),
})
