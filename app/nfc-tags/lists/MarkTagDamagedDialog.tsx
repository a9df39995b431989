/*
 * Asks for a yes before a tag is marked as damaged, and answers through the controller with cancel
 * or confirm. The caller opens it with the kind and the label number, which the question names,
 * and awaits the answer. The dialog records nothing itself.
 */
import { SheetChoice } from '@/app/components/barrels/sheets/SheetChoice'
import { SheetQuestion } from '@/app/components/barrels/sheets/SheetQuestion'
import { t } from '@/app/core/texts'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import type { TaggedEntityKind } from '../taggedEntities'

export const MarkTagDamagedResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type MarkTagDamagedResult = (typeof MarkTagDamagedResult)[keyof typeof MarkTagDamagedResult]

type MarkTagDamagedData = { kind: TaggedEntityKind; labelNumber: string }

export const useMarkTagDamagedController = () => useModalController<MarkTagDamagedData, MarkTagDamagedResult>()
type MarkTagDamagedController = ReturnType<typeof useMarkTagDamagedController>

/** Asks before a tag that works is reported as damaged. */
export function MarkTagDamagedDialog({ controller }: { controller: MarkTagDamagedController }) {
  const { ref, isOpen, opening, data, resolve } = controller
  // Stands before the early return, since hooks must run in the same order on each render, with or
  // without data.
  const copy = useMarkTagDamagedDialogCopy()
  // Without data there is no kind or label number to put into the question.
  if (!data) return null

  // Going back counts as a no, the same as the cancel button.
  const cancel = () => resolve(MarkTagDamagedResult.Cancel)
  // A new `opening` mounts the choice afresh, so nothing of its state is carried over from the
  // last time.
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <SheetQuestion title={copy.confirmLabel(data)} />
      <SheetChoice
        key={opening}
        readingMs={1_000}
        keep={{ label: copy.cancelCtaLabel, onPress: cancel }}
        go={{ label: copy.confirmCtaLabel, onPress: () => resolve(MarkTagDamagedResult.Confirm) }}
      />
    </BottomSheet>
  )
}

const useMarkTagDamagedDialogCopy = () => ({
  // The kind is part of the text key, so a new `TaggedEntityKind` needs its own entry under
  // `general.nfcTags.markTagDamaged`.
  confirmLabel: ({ kind, labelNumber }: MarkTagDamagedData) =>
    t('general.nfcTags.markTagDamaged.confirm', { entity: t(`general.nfcTags.markTagDamaged.${kind}`), labelNumber }),
  confirmCtaLabel: t('general.nfcTags.markTagDamaged.confirmCta'),
  cancelCtaLabel: t('general.nfcTags.markTagDamaged.cancelCta'),
})
