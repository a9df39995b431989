/*
 * Asks whether to finish although barrels are left over, and answers with Back or Finish through
 * the controller. The number left comes in as data and only shapes the title. The dialog neither
 * counts barrels nor completes anything; both are up to the caller.
 */
import { Image } from 'react-native'
import { t } from '@/app/core/texts'
import { BarrelEmptyImage } from '@/app/kit/pictures'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetChoice } from './SheetChoice'
import { SheetQuestion } from './SheetQuestion'

export const BarrelsLeftDialogResult = { Back: 'back', Finish: 'finish' } as const
export type BarrelsLeftDialogResult = (typeof BarrelsLeftDialogResult)[keyof typeof BarrelsLeftDialogResult]

type BarrelsLeftDialogData = { barrelsLeftCount: number }

export const useBarrelsLeftController = () => useModalController<BarrelsLeftDialogData, BarrelsLeftDialogResult>()
type BarrelsLeftController = ReturnType<typeof useBarrelsLeftController>

/** Some barrels of the car were not scanned: is the delivery complete all the same? */
export function BarrelsLeftDialog({ controller }: { controller: BarrelsLeftController }) {
  const { ref, isOpen, opening, data, resolve } = controller
  // Runs before the check for data, as a hook may not follow an early return. The 0 only fills
  // that gap: without data the text is never drawn.
  const copy = useBarrelsLeftDialogCopy(data?.barrelsLeftCount ?? 0)
  if (!data) return null

  // Leaving the sheet by the back action counts as Back, so Finish takes a press on its own
  // button. The choice below is keyed by opening: when that value changes, React mounts it afresh
  // and state from the previous question is dropped.
  const goBack = () => resolve(BarrelsLeftDialogResult.Back)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={goBack}>
      <SheetQuestion
        image={<Image source={BarrelEmptyImage} resizeMode="contain" style={{ width: 72, height: 96 }} aria-hidden />}
        title={copy.titleLabel}
        subtitle={copy.subtitleLabel}
      />
      <SheetChoice
        key={opening}
        readingMs={1_000}
        keep={{ label: copy.backButtonLabel, onPress: goBack }}
        go={{ label: copy.finishButtonLabel, onPress: () => resolve(BarrelsLeftDialogResult.Finish) }}
      />
    </BottomSheet>
  )
}

const useBarrelsLeftDialogCopy = (count: number) => ({
  titleLabel: t('general.barrelsLeftDialog.title', { count }),
  subtitleLabel: t('general.barrelsLeftDialog.subtitle'),
  backButtonLabel: t('general.barrelsLeftDialog.backButton'),
  finishButtonLabel: t('general.barrelsLeftDialog.finishButton'),
})
