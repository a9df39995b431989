/*
 * Asks for a moisture level in a sheet and answers with a number. The form keeps the raw text and
 * parses it anew at each render, so the field can hold half-typed input while just a parsed number
 * can be confirmed. Nothing is stored here; recording is left to the caller.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { MoistureInput, parseMoisture } from '../moves'

type Controller = ModalController<object, number>

export const useRecordMoistureDialogController = (): Controller => useModalController()

/** Answers with how moist a batch is, in percent. */
export function RecordMoistureDialog({ controller }: { controller: Controller }) {
  // The sheet opens without any data for the form, so the first argument is ignored.
  return <FormSheet controller={controller}>{(_, onAnswer) => <MoistureForm onAnswer={onAnswer} />}</FormSheet>
}

/**
 * Cancelling answers with undefined, so a caller must compare with undefined and not test for
 * truth if 0 is to count as a level.
 */
function MoistureForm({ onAnswer }: { onAnswer: (moisture?: number) => void }) {
  const copy = useRecordMoistureDialogCopy()
  const [typed, setTyped] = useState('')
  // Undefined means that the text is no usable level, and it disables the confirm button.
  const moisture = parseMoisture(typed)
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.titleLabel} />
      <MoistureInput value={typed} onChange={setTyped} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={() => onAnswer()} />
        <CustomButton
          label={copy.confirmCtaLabel}
          isDisabled={moisture === undefined}
          onPress={() => onAnswer(moisture)}
        />
      </ButtonRow>
    </View>
  )
}

const useRecordMoistureDialogCopy = () => ({
  titleLabel: t('hub.batchProgress.recordMoisture.title'),
  cancelCtaLabel: t('hub.batchProgress.recordMoisture.cancelCta'),
  confirmCtaLabel: t('hub.batchProgress.recordMoisture.confirmCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md } })
