/*
 * Shows the totals of a batch and collects its rejected weights before bagging is finished. The
 * caller opens the sheet through the controller with the batch and the known totals, and the form
 * turns these into an editable entry. The entry is read anew on each render, and the result is
 * both what enables the confirm button and what it answers with. Nothing is recorded here; that is
 * left to whoever receives the answer.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Divider } from 'react-native-paper'
import { BatchTotals } from '@/app/components/batches'
import { TotalRow } from '@/app/components/batches/TotalRow'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { FormSheet, type ModalController, SheetHeader, useHasStood, useModalController } from '@/app/kit/sheets'
import type { Batch, BatchRejectedWeights } from '@/domain/processing'
import { RejectedWeightFields } from './RejectedWeightFields'
import { openRejectedEntry, type RejectedWeights, readAllRejected } from './rejectedWeights'

type FinishBaggingDialogArgs = {
  batch: Batch
  /**
   * Rejected weights known before opening; they fill the fields at the start.
   */
  preTotals?: RejectedWeights
  /** What lies in the bags. Nothing when it could not be added up. */
  dryWeightInGrams?: number
  juteBagsCount: number
}
type Controller = ModalController<FinishBaggingDialogArgs, BatchRejectedWeights>

export const useFinishBaggingDialogController = (): Controller => useModalController()

/** Shows what came out of a batch, and answers with what was sorted out of it. */
export function FinishBaggingDialog({ controller }: { controller: Controller }) {
  return (
    <FormSheet controller={controller}>{(data, onAnswer) => <FinishForm {...data} onAnswer={onAnswer} />}</FormSheet>
  )
}

type FinishFormProps = FinishBaggingDialogArgs & { onAnswer: (rejected?: BatchRejectedWeights) => void }

/**
 * Mounted with the data of the opening, and keeps what is typed as its own state.
 */
function FinishForm({ batch, preTotals, dryWeightInGrams, juteBagsCount, onAnswer }: FinishFormProps) {
  const copy = useFinishBaggingDialogCopy()
  // The initialiser runs on the first render only, so a later change of `preTotals` does not
  // overwrite what has been typed.
  const [entry, setEntry] = useState(() => openRejectedEntry(preTotals))
  // Without a readable result this is falsy, which keeps the confirm button disabled.
  const rejected = readAllRejected(entry)
  // Confirming waits for this as well, even when the weights were readable from the start.
  const hasStood = useHasStood(1_000)
  // An answer without a value means cancelled, so the caller can tell it from confirmed weights.
  const cancel = () => onAnswer()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title} onClose={cancel} />
      <BatchTotals batch={batch} actualDryWeightInGrams={dryWeightInGrams} />
      <Divider />
      <RejectedWeightFields entry={entry} onChange={setEntry} />
      <Divider />
      <TotalRow label={copy.totalLabel} value={copy.bagsValue(juteBagsCount)} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={cancel} />
        <CustomButton
          label={copy.confirmCtaLabel}
          isDisabled={!rejected || !hasStood}
          onPress={() => onAnswer(rejected)}
        />
      </ButtonRow>
    </View>
  )
}

const useFinishBaggingDialogCopy = () => ({
  title: t('hub.batchProgress.finishBagging.title'),
  totalLabel: t('hub.batchProgress.finishBagging.totalLabel'),
  bagsValue: (count: number) => t('hub.batchProgress.finishBagging.bagsValue', { count }),
  cancelCtaLabel: t('hub.batchProgress.finishBagging.cancelCta'),
  confirmCtaLabel: t('hub.batchProgress.finishBagging.confirmCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.normal } })
