/*
 * Shows a barrel's details in a bottom sheet and reports how the user left it. The caller creates
 * the controller with the hook below and hands it to the dialog; the controller brings the barrel
 * in as data and takes the answer through resolve. The dialog changes nothing on the barrel
 * itself: a wish to alter the fill level is only an answer, for the caller to act on.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'
import { BarrelInfo } from '../barrel-info'
import { MarkedBarrelItem } from './MarkedBarrelItem'

export const BarrelInfoDialogResult = { Close: 'close', ChangeFillLevel: 'changeFillLevel' } as const
export type BarrelInfoDialogResult = (typeof BarrelInfoDialogResult)[keyof typeof BarrelInfoDialogResult]

/**
 * isFillLevelEditable decides alone whether the change button appears; the barrel's own state is
 * not consulted here.
 */
type BarrelInfoDialogData = { barrel: Barrel; isFillLevelEditable: boolean }

export const useBarrelInfoDialogController = () => useModalController<BarrelInfoDialogData, BarrelInfoDialogResult>()
type BarrelInfoDialogController = ReturnType<typeof useBarrelInfoDialogController>

/** What the handset knows of a barrel. */
export function BarrelInfoDialog({ controller }: { controller: BarrelInfoDialogController }) {
  const copy = useBarrelInfoDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  // Only missing data removes the sheet. Once there is data, isOpen is left to BottomSheet.
  if (!data) return null

  // Back, the header's close and the secondary button all give the same answer.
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

const useBarrelInfoDialogCopy = () => ({
  titleLabel: t('general.barrelInfoDialog.title'),
  changeFillLevelCtaLabel: t('general.barrelInfoDialog.changeFillLevelCta'),
  closeCtaLabel: t('general.barrelInfoDialog.closeCta'),
})

const styles = StyleSheet.create({
  content: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.md },
})
