/*
 * Asks what to do with a barrel that was scanned twice, with up to three answers: keep it, take it
 * off, or change one of its measures. Each answer only resolves the controller, and the sheet's
 * back counts as keeping; the list itself is not touched here. The third button appears when the
 * opener names a `changeButton`.
 */
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet } from '@/app/kit/sheets'
import { MarkedBarrelItem } from '../MarkedBarrelItem'
import { SheetChoice } from '../SheetChoice'
import { SheetQuestion } from '../SheetQuestion'
import { type DoubleScanController, DoubleScanDialogResult } from './useDoubleScanController'
import { useDoubleScanDialogCopy } from './useDoubleScanDialogCopy'

/** A barrel of the list was read again: does it stay? */
export function DoubleScanDialog({ controller }: { controller: DoubleScanController }) {
  const copy = useDoubleScanDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  if (!data) return null

  const keep = () => resolve(DoubleScanDialogResult.Cancel)
  // Without `changeButton` this is `undefined` and the button is left out; with `changeWeight` it
  // is the text under `changeButtonLabels.changeWeight`.
  const changeLabel = data.changeButton && copy.changeButtonLabels[data.changeButton]
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={keep}>
      <SheetQuestion image={<WarningIcon />} title={copy.titleLabel} subtitle={copy.subtitleLabel}>
        <MarkedBarrelItem barrel={data.barrel} />
      </SheetQuestion>
      <SheetChoice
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
