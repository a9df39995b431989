import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { TextField } from '@/app/kit/forms'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { MOISTURE_RANGE, parseMetric } from '../metrics/parseMetric'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'

type Controller = ModalController<object, number>

export const useRecordMoistureDialogController = (): Controller => useModalController()

/** Answers with how moist a batch is, in percent. */
export function RecordMoistureDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  if (!data) return null
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={() => resolve()}>
      <MoistureForm key={opening} onAnswer={resolve} />
    </BottomSheet>
  )
}

function MoistureForm({ onAnswer }: { onAnswer: (moisture?: number) => void }) {
  const copy = useRecordMoistureDialogCopy()
  const { moistureTitle, percentLabel } = useBatchProgressScreenCopy()
  const [typed, setTyped] = useState('')
  const moisture = parseMetric(typed, MOISTURE_RANGE)
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.titleLabel} />
      <TextField
        inputMode="decimal"
        placeholder={moistureTitle}
        unit={percentLabel}
        value={typed}
        onChangeText={setTyped}
      />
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
