/*
 * Shows one barrel in a bottom sheet and reports through the controller how the user left it. The
 * sheet's back, the header's close and the lower button all resolve with `Close`; the button for
 * the fill level resolves with `ChangeFillLevel` and leaves the change itself to whoever opened
 * the sheet.
 */
import { StyleSheet, View } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { BottomSheet, SheetHeader } from '@/app/kit/sheets'
import { BarrelInfo } from '../../barrel-info'
import { MarkedBarrelItem } from '../MarkedBarrelItem'
import { type BarrelInfoDialogController, BarrelInfoDialogResult } from './useBarrelInfoDialogController'
import { useBarrelInfoDialogCopy } from './useBarrelInfoDialogCopy'

/** What the handset knows of a barrel. */
export function BarrelInfoDialog({ controller }: { controller: BarrelInfoDialogController }) {
  // Stands above the early return, since hooks must run in the same order on each render.
  const copy = useBarrelInfoDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  // Without data there is no barrel to show, so not even the sheet is rendered; below this line
  // `data` is known to be set.
  if (!data) return null

  const close = () => resolve(BarrelInfoDialogResult.Close)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={copy.titleLabel} onClose={close} />
      <View style={styles.content}>
        <MarkedBarrelItem barrel={data.barrel} />
        <BarrelInfo barrel={data.barrel} />
        {data.isFillLevelEditable && (
          <CustomButton
            label={copy.changeFillLevelCtaLabel}
            onPress={() => resolve(BarrelInfoDialogResult.ChangeFillLevel)}
          />
        )}
        <CustomButton label={copy.closeCtaLabel} variant="secondary" onPress={close} />
      </View>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({
  content: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.md },
})
