/*
 * Warns that barrels are left over and lets the user go back or finish regardless. The count from
 * the controller's data goes into the title, and each answer resolves the controller: `Back` for
 * the left button and the sheet's own back, `Finish` for the right button alone.
 */
import { Image } from 'react-native'
import { BarrelEmptyImage } from '@/app/kit/pictures'
import { BottomSheet } from '@/app/kit/sheets'
import { SheetChoice } from '../SheetChoice'
import { SheetQuestion } from '../SheetQuestion'
import { type BarrelsLeftController, BarrelsLeftDialogResult } from './useBarrelsLeftController'
import { useBarrelsLeftDialogCopy } from './useBarrelsLeftDialogCopy'

/** Some barrels of the car were not scanned: is the delivery complete all the same? */
export function BarrelsLeftDialog({ controller }: { controller: BarrelsLeftController }) {
  const { ref, isOpen, data, resolve } = controller
  // The hook must run before the return below, when data may still be missing, so a 0 fills in; it
  // is never shown.
  const copy = useBarrelsLeftDialogCopy(data?.barrelsLeftCount ?? 0)
  if (!data) return null

  const goBack = () => resolve(BarrelsLeftDialogResult.Back)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={goBack}>
      <SheetQuestion
        image={<Image source={BarrelEmptyImage} resizeMode="contain" style={{ width: 72, height: 96 }} aria-hidden />}
        title={copy.titleLabel}
        subtitle={copy.subtitleLabel}
      />
      <SheetChoice
        keep={{ label: copy.backButtonLabel, onPress: goBack }}
        go={{ label: copy.finishButtonLabel, onPress: () => resolve(BarrelsLeftDialogResult.Finish) }}
      />
    </BottomSheet>
  )
}
