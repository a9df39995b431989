/*
 * Lets people choose drying tables for a batch that leaves its tumbler, shows the move, and
 * resolves the controller with the chosen tables and section sizes. `useTableChoice` loads the
 * tables and keeps the selection, fed by taps on the list and by scanned tags. `MoveSheet` draws
 * the two steps, and the step kept here decides which one stands. Cancelling resolves without a
 * value.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { useBatchLabels } from '@/app/components/batches'
import { DryingTablesList } from '@/app/components/drying-tables'
import { EquipmentScanTitle } from '@/app/components/equipment'
import { t } from '@/app/core/texts'
import { Loaded } from '@/app/frame/screen'
import { DryingTableImage, TumblerImage } from '@/app/kit/pictures'
import { type ModalController, useModalController } from '@/app/kit/sheets'
import type { DryingTableChoice } from '@/domain/processing'
import { BatchTransferConfirm } from './BatchTransferConfirm'
import { MoveSheet } from './MoveSheet'
import { useTableChoice } from './useTableChoice'

type MoveToDryingDialogArgs = { batchLabel: string; tumblerLabelNumber: string }
type Controller = ModalController<MoveToDryingDialogArgs, readonly DryingTableChoice[]>

export const useMoveToDryingDialogController = (): Controller => useModalController()

export const MoveToDryingStep = { SelectTables: 'select-tables', Confirm: 'confirm' } as const
export type MoveToDryingStep = (typeof MoveToDryingStep)[keyof typeof MoveToDryingStep]

/** Answers with the drying tables to which a batch goes, and how much of each it takes. */
export function MoveToDryingDialog({ controller }: { controller: Controller }) {
  const { data, opening } = controller
  // The key drops the selection and the step whenever `opening` changes, so one batch doesn't
  // inherit the tables chosen for another.
  return data && <MoveToDrying key={opening} {...data} controller={controller} />
}

/**
 * Keeps a long list from pushing the buttons out of the sheet, which doesn't scroll in this step.
 */
const TABLES_MAX_HEIGHT = 340

type MoveToDryingProps = MoveToDryingDialogArgs & { controller: Controller }

function MoveToDrying({ batchLabel, tumblerLabelNumber, controller }: MoveToDryingProps) {
  const copy = useMoveToDryingDialogCopy()
  const [step, setStep] = useState<MoveToDryingStep>(MoveToDryingStep.SelectTables)
  const isConfirming = step === MoveToDryingStep.Confirm
  // Tags are read only while the sheet is open and tables are being chosen, so a tag held up
  // during the confirm step can't change what is being confirmed. The selection lives in this
  // hook, outside the sheet's steps, and is still there after going back. `choices` is derived
  // from the loaded list and the selection, and at least one is needed to proceed.
  const { load, choices, ...list } = useTableChoice({ isReading: controller.isOpen && !isConfirming })
  return (
    <MoveSheet
      controller={controller}
      copy={copy}
      batchLabel={batchLabel}
      scrolls={false}
      canProceed={choices.length > 0}
      onProceed={() => setStep(MoveToDryingStep.Confirm)}
      transfer={isConfirming && <MoveToDryingConfirm tumblerLabelNumber={tumblerLabelNumber} selections={choices} />}
      onReturn={() => setStep(MoveToDryingStep.SelectTables)}
      onConfirm={() => controller.resolve(choices)}
    >
      <EquipmentScanTitle title={copy.selectTableTitle} image={DryingTableImage} />
      <Loaded load={load} failedLabel={copy.failedToLoadLabel} hint={copy.noTablesHint}>
        <DryingTablesList
          dryingTables={load.result}
          selection={list.selection}
          flash={list.flash}
          onSelect={list.toggle}
          onSelectSection={list.setSection}
          style={styles.tables}
        />
      </Loaded>
    </MoveSheet>
  )
}

type MoveToDryingConfirmProps = { tumblerLabelNumber: string; selections: readonly DryingTableChoice[] }

/**
 * Turns the choices into the two sides of the picture: the tumbler with its number, and the tables
 * with one line each. Half of table 02 reads "02 (1/2)". The title takes the number of tables.
 */
export function MoveToDryingConfirm({ tumblerLabelNumber, selections }: MoveToDryingConfirmProps) {
  const { tumblerTitle, tablesTitle, tableSectionLabel } = useBatchLabels()
  return (
    <BatchTransferConfirm
      from={{ title: tumblerTitle, image: TumblerImage, lines: [tumblerLabelNumber] }}
      to={{
        title: tablesTitle(selections.length),
        image: DryingTableImage,
        lines: selections.map(({ dryingTable, sectionSizeType }) =>
          tableSectionLabel(dryingTable.labelNumber, sectionSizeType),
        ),
      }}
    />
  )
}

/**
 * The last four labels are the ones `MoveSheet` puts on its buttons, so their names must match its
 * `copy`.
 */
export const useMoveToDryingDialogCopy = () => ({
  selectTableTitle: t('hub.batchProgress.moveToDrying.selectTableTitle'),
  noTablesHint: t('hub.batchProgress.moveToDrying.noTablesHint'),
  failedToLoadLabel: t('hub.dryingTables.failedToLoadLabel'),
  cancelCtaLabel: t('hub.batchProgress.moveToDrying.cancelCta'),
  proceedCtaLabel: t('hub.batchProgress.moveToDrying.chooseCta'),
  backCtaLabel: t('hub.batchProgress.moveToDrying.backCta'),
  confirmCtaLabel: t('hub.batchProgress.moveToDrying.confirmCta'),
})

/**
 * A short list takes no more than its own height, and a long one gives way when the sheet has less
 * than the maximum to offer.
 */
const styles = StyleSheet.create({ tables: { flexGrow: 0, flexShrink: 1, maxHeight: TABLES_MAX_HEIGHT } })
