/*
 * Asks for the moisture, colour and smell of a batch, shows its way from the drying tables to
 * bagging, and resolves the controller with the metrics to record. The outer component waits for
 * the controller's data; the inner one holds the entries and the current step. `MoveSheet` draws
 * both steps and calls back to change between them. Cancelling resolves without a value, so
 * whoever awaits the answer must expect undefined.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useBatchLabels } from '@/app/components/batches'
import { useBatchMetricsCopy } from '@/app/components/batches/metrics'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { dismissKeyboard } from '@/app/kit/keyboard'
import { DryingTableImage, JuteBagImage } from '@/app/kit/pictures'
import { type ModalController, useModalController } from '@/app/kit/sheets'
import { type HarvestColor, HarvestColors, type HarvestSmell, HarvestSmells } from '@/domain/kernel'
import {
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_SMELL,
  type BatchMetricItem,
} from '@/domain/processing'
import { BatchTransferConfirm } from './BatchTransferConfirm'
import { MetricOptions } from './MetricOptions'
import { MoistureInput, parseMoisture } from './MoistureInput'
import { MoveSheet } from './MoveSheet'

type MoveToBaggingDialogArgs = {
  batchLabel: string
  /** One for each drying table of the batch. */
  tableLines: readonly string[]
  /** What was measured last. */
  moisture?: number
  /**
   * Like the moisture, it fills in the first step beforehand; without it, a tile must be pressed
   * before the batch can go on.
   */
  color?: HarvestColor
  smell?: HarvestSmell
}
type Controller = ModalController<MoveToBaggingDialogArgs, readonly BatchMetricItem[]>

export const useMoveToBaggingDialogController = (): Controller => useModalController()

/**
 * The object and the type below share a name: one gives the values, the other the union
 * 'enter-metrics' | 'confirm'.
 */
export const MoveToBaggingStep = { EnterMetrics: 'enter-metrics', Confirm: 'confirm' } as const
export type MoveToBaggingStep = (typeof MoveToBaggingStep)[keyof typeof MoveToBaggingStep]

/** Answers with what is to be recorded of a batch before it leaves its drying tables. */
export function MoveToBaggingDialog({ controller }: { controller: Controller }) {
  const { data, opening } = controller
  // A changed `opening` mounts the content anew. Without that key the `useState` calls inside
  // would keep the entries and the step of an earlier batch, as they read their starting values
  // only on mount.
  return data && <MoveToBagging key={opening} {...data} controller={controller} />
}

type MoveToBaggingProps = MoveToBaggingDialogArgs & { controller: Controller }

/**
 * `measured` gathers what is left of the props: the last moisture, colour and smell.
 */
function MoveToBagging({ batchLabel, tableLines, controller, ...measured }: MoveToBaggingProps) {
  const copy = useMoveToBaggingDialogCopy()
  const { tablesTitle, baggingTitle } = useBatchLabels()
  const { metricValueLabel } = useBatchMetricsCopy()
  const [step, setStep] = useState<MoveToBaggingStep>(MoveToBaggingStep.EnterMetrics)
  // Kept as text, so that the field shows exactly what was typed. A measured 12.5 starts as "12.5"
  // and a measured 0 as "0"; only a missing value starts empty.
  const [typed, setTyped] = useState(String(measured.moisture ?? ''))
  const [color, setColor] = useState(measured.color)
  const [smell, setSmell] = useState(measured.smell)
  // Worked out in each render, so it can't fall out of step with the text. Undefined keeps the
  // proceed button disabled.
  const moisture = parseMoisture(typed)

  // The step changes only after the wait for the keyboard is over.
  const proceed = async () => {
    await dismissKeyboard()
    setStep(MoveToBaggingStep.Confirm)
  }
  const confirm = () => {
    // Moisture is compared with undefined because 0 is a valid reading that `!moisture` would turn
    // away. The check also narrows the three types for the list below.
    if (!color || !smell || moisture === undefined) return
    const metrics: BatchMetricItem[] = [
      { type: BATCH_METRIC_TYPE_COLOR, value: color },
      { type: BATCH_METRIC_TYPE_SMELL, value: smell },
    ]
    // Colour and smell go along each time, moisture only if its number has changed. With 12.5
    // measured, "12,50 " reads as 12.5 and is left out, while "0" is added.
    if (moisture !== measured.moisture) metrics.push({ type: BATCH_METRIC_TYPE_MOISTURE, value: moisture })
    controller.resolve(metrics)
  }

  // The sheet learns the step from `transfer` alone: false while entering, an element while
  // confirming. It comes up anew at each step, so the entries are kept here, where they outlast
  // going back.
  return (
    <MoveSheet
      controller={controller}
      copy={copy}
      batchLabel={batchLabel}
      title={copy.titleLabel}
      canProceed={moisture !== undefined && color !== undefined && smell !== undefined}
      onProceed={() => void proceed()}
      transfer={
        step === MoveToBaggingStep.Confirm && (
          <BatchTransferConfirm
            from={{ title: tablesTitle(tableLines.length), image: DryingTableImage, lines: tableLines }}
            to={{ title: baggingTitle, image: JuteBagImage, lines: [] }}
          />
        )
      }
      onReturn={() => setStep(MoveToBaggingStep.EnterMetrics)}
      onConfirm={confirm}
    >
      <MoistureTitle title={copy.moistureTitle} />
      <MoistureInput value={typed} onChange={setTyped} />
      <MetricOptions
        label={copy.selectColorLabel}
        options={HarvestColors.map(value => ({
          value,
          label: metricValueLabel({ type: BATCH_METRIC_TYPE_COLOR, value }),
        }))}
        selected={color}
        onSelect={setColor}
      />
      <MetricOptions
        label={copy.selectSmellLabel}
        options={HarvestSmells.map(value => ({
          value,
          label: metricValueLabel({ type: BATCH_METRIC_TYPE_SMELL, value }),
        }))}
        selected={smell}
        onSelect={setSmell}
      />
    </MoveSheet>
  )
}

function MoistureTitle({ title }: { title: string }) {
  const { colors } = useAppTheme()
  return (
    <View style={styles.title}>
      <Glyph name="water-outline" size={24} color={colors.onSurface} />
      <Text variant="titleMedium">{title}</Text>
    </View>
  )
}

/**
 * Also holds the four button labels that `MoveSheet` requires in its `copy`, under the same names.
 */
export const useMoveToBaggingDialogCopy = () => ({
  titleLabel: t('hub.batchProgress.moveToBagging.title'),
  moistureTitle: t('hub.batchProgress.moistureTitle'),
  selectColorLabel: t('hub.batchProgress.moveToBagging.selectColorLabel'),
  selectSmellLabel: t('hub.batchProgress.moveToBagging.selectSmellLabel'),
  cancelCtaLabel: t('hub.batchProgress.moveToBagging.cancelCta'),
  proceedCtaLabel: t('hub.batchProgress.moveToBagging.proceedCta'),
  backCtaLabel: t('hub.batchProgress.moveToBagging.backCta'),
  confirmCtaLabel: t('hub.batchProgress.moveToBagging.confirmCta'),
})

const styles = StyleSheet.create({ title: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm } })
