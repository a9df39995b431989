/*
 * Lets rejected weights be edited during bagging and answers with the difference from what was
 * recorded. The opening data becomes an editable entry, the fields replace that entry as the user
 * types, and each render compares it with `preTotals` again. The confirm button works only while
 * that comparison yields something. Recording the answer is up to the caller.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { RejectedWeightFields } from './RejectedWeightFields'
import { openRejectedEntry, type RejectedWeights, readChangedRejected } from './rejectedWeights'

type RecordRejectedWeightsDialogArgs = {
  /** What is recorded so far. */
  preTotals?: RejectedWeights
}
type Controller = ModalController<RecordRejectedWeightsDialogArgs, RejectedWeights>

export const useRecordRejectedWeightsDialogController = (): Controller => useModalController()

/** Answers with the rejected weights that were changed. */
export function RecordRejectedWeightsDialog({ controller }: { controller: Controller }) {
  return (
    <FormSheet controller={controller}>{(data, onAnswer) => <RejectedForm {...data} onAnswer={onAnswer} />}</FormSheet>
  )
}

/**
 * `onAnswer` without a value means cancelled.
 */
type RejectedFormProps = RecordRejectedWeightsDialogArgs & { onAnswer: (changed?: RejectedWeights) => void }

function RejectedForm({ preTotals, onAnswer }: RejectedFormProps) {
  const copy = useRecordRejectedWeightsDialogCopy()
  // Filled once, on the first render; from then on the entry belongs to the user.
  const [entry, setEntry] = useState(() => openRejectedEntry(preTotals))
  // Compared with the recorded weights and not with the previous keystroke, so the answer does not
  // depend on the steps taken to reach the final entry.
  const changed = readChangedRejected(entry, preTotals)
  const cancel = () => onAnswer()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title} onClose={cancel} />
      <RejectedWeightFields entry={entry} onChange={setEntry} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={cancel} />
        <CustomButton label={copy.confirmCtaLabel} isDisabled={!changed} onPress={() => onAnswer(changed)} />
      </ButtonRow>
    </View>
  )
}

const useRecordRejectedWeightsDialogCopy = () => ({
  title: t('hub.batchProgress.recordRejectedWeights.title'),
  cancelCtaLabel: t('hub.batchProgress.recordRejectedWeights.cancelCta'),
  confirmCtaLabel: t('hub.batchProgress.recordRejectedWeights.confirmCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.normal } })
