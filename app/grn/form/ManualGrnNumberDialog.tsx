/*
 * Collects a handwritten note's number as a string of digits and resolves the controller with it,
 * or with nothing when the sheet is closed or cancelled. The sheet decides whether anything is
 * shown, and the inner form owns the typed text. Input is cleaned on each change, so the confirm
 * button can hand over the state as it is.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { TextField } from '@/app/kit/forms'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import { MAX_GRN_MANUAL_NUMBER_LENGTH } from '@/domain/collection'

/** Answers the number as its digits: zeros in front belong to it. */
export const useManualGrnNumberDialogController = () => useModalController<object, string>()
type ManualGrnNumberDialogController = ReturnType<typeof useManualGrnNumberDialogController>

/** Asks for the number on a note that was written by hand. */
export function ManualGrnNumberDialog({ controller }: { controller: ManualGrnNumberDialogController }) {
  // `opening` becomes the form's key: when it changes, React mounts a new form, and digits from an
  // earlier, abandoned try are gone.
  const { ref, isOpen, data, opening, resolve } = controller
  const { title } = useManualGrnNumberDialogCopy()
  // No data means the sheet was not opened yet. The hooks above have to run even then.
  if (!data) return null

  const close = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={title} onClose={close} />
      <NumberForm key={opening} onCancel={close} onConfirm={resolve} />
    </BottomSheet>
  )
}

/**
 * A component of its own so that its state can be thrown away by key without remounting the sheet
 * around it.
 */
function NumberForm({ onCancel, onConfirm }: { onCancel: () => void; onConfirm: (digits: string) => void }) {
  const copy = useManualGrnNumberDialogCopy()
  // Kept as text, since a number would turn "0042" into 42. Non-digits go first and the cut comes
  // second, so blanks and dashes don't use up the allowed length.
  const [digits, setDigits] = useState('')
  return (
    <View style={styles.form}>
      <TextField
        label={copy.numberLabel}
        inputMode="numeric"
        value={digits}
        // The field itself has no limit: it would cut a pasted number before its blanks are gone.
        onChangeText={text => setDigits(text.replace(/\D/g, '').slice(0, MAX_GRN_MANUAL_NUMBER_LENGTH))}
      />
      <ButtonRow>
        <CustomButton label={copy.cancelCtaLabel} variant="secondary" onPress={onCancel} />
        <CustomButton label={copy.confirmCtaLabel} isDisabled={digits === ''} onPress={() => onConfirm(digits)} />
      </ButtonRow>
    </View>
  )
}

const useManualGrnNumberDialogCopy = () => ({
  title: t('field.farmerFormGRN.manualGrnNumber.title'),
  numberLabel: t('field.farmerFormGRN.manualGrnNumber.numberLabel'),
  cancelCtaLabel: t('field.farmerFormGRN.manualGrnNumber.cancelCta'),
  confirmCtaLabel: t('field.farmerFormGRN.manualGrnNumber.confirmCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.md } })
