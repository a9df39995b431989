/*
 * Asks what to do with a barrel that was read a second time: keep it, take it off the list or, if
 * the caller offers it, change one of its values. The controller brings in the barrel and the
 * optional kind of change, and carries back one of three answers. The list is not touched here;
 * the caller carries out the answer.
 */
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'
import { MarkedBarrelItem } from './MarkedBarrelItem'
import { SheetChoice } from './SheetChoice'
import { SheetQuestion } from './SheetQuestion'

/**
 * The values are keys of changeButtonLabels below, so both must be extended together.
 */
export const DoubleScanDialogChangeButtonType = {
  ChangeFillLevel: 'changeFillLevel',
  ChangeWeight: 'changeWeight',
} as const
export type DoubleScanDialogChangeButtonType =
  (typeof DoubleScanDialogChangeButtonType)[keyof typeof DoubleScanDialogChangeButtonType]

/**
 * Change does not say what is to be changed: the caller knows it from the changeButton it passed
 * in.
 */
export const DoubleScanDialogResult = {
  /** The barrel stays listed. */
  Cancel: 'cancel',
  Unscan: 'unscan',
  /** Its fill level or weight is to be changed. */
  Change: 'change',
} as const
export type DoubleScanDialogResult = (typeof DoubleScanDialogResult)[keyof typeof DoubleScanDialogResult]

/**
 * Without changeButton the third button is left out, and Change cannot be the answer.
 */
type DoubleScanDialogData = { barrel: Barrel; changeButton?: DoubleScanDialogChangeButtonType }

export const useDoubleScanController = () => useModalController<DoubleScanDialogData, DoubleScanDialogResult>()
type DoubleScanController = ReturnType<typeof useDoubleScanController>

/** A barrel of the list was read again: does it stay? */
export function DoubleScanDialog({ controller }: { controller: DoubleScanController }) {
  const copy = useDoubleScanDialogCopy()
  const { ref, isOpen, opening, data, resolve } = controller
  if (!data) return null

  // Shared by the keep button and the back action, so leaving the sheet never removes the barrel.
  const keep = () => resolve(DoubleScanDialogResult.Cancel)
  // Undefined when no change is offered, which also hides the button. With changeWeight it is the
  // text of changeWeightButton.
  const changeLabel = data.changeButton && copy.changeButtonLabels[data.changeButton]
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={keep}>
      <SheetQuestion image={<WarningIcon />} title={copy.titleLabel} subtitle={copy.subtitleLabel}>
        <MarkedBarrelItem barrel={data.barrel} />
      </SheetQuestion>
      <SheetChoice
        key={opening}
        readingMs={1_000}
        keep={{ label: copy.keepButtonLabel, onPress: keep }}
        go={{ label: copy.unscanButtonLabel, onPress: () => resolve(DoubleScanDialogResult.Unscan) }}
        isDestructive
      />
      {changeLabel && (
        <CustomButton
          label={changeLabel}
          variant="secondary"
          onPress={() => resolve(DoubleScanDialogResult.Change)}
          style={{ marginTop: styleTokens.spacing.normal }}
        />
      )}
    </BottomSheet>
  )
}

/**
 * All the texts are looked up at each drawing, including the change label that is not shown.
 */
const useDoubleScanDialogCopy = () => ({
  titleLabel: t('general.doubleScanDialog.title'),
  subtitleLabel: t('general.doubleScanDialog.subtitle'),
  keepButtonLabel: t('general.doubleScanDialog.keepButton'),
  unscanButtonLabel: t('general.doubleScanDialog.unscanButton'),
  changeButtonLabels: {
    changeFillLevel: t('general.doubleScanDialog.changeFillLevelButton'),
    changeWeight: t('general.doubleScanDialog.changeWeightButton'),
  },
})
