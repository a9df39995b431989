/*
 * Lists the weights of foreign matter and defective beans recorded so far, under a panel whose
 * action asks to record them.
 */
import { TotalRow } from '@/app/components/batches/TotalRow'
import { useJuteBagLabels } from '@/app/components/jute-bags'
import { InfoPanel } from '@/app/kit/controls'
import type { BatchRejectedWeights } from '@/domain/processing'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'

/**
 * Either weight may be missing, and so may the whole object, which then counts as empty: the panel
 * shows its title and action without rows.
 */
type RejectedWeightsPanelProps = { preTotals?: Partial<BatchRejectedWeights>; onRecord: () => void }

/** What was sorted out so far. */
export function RejectedWeightsPanel({ preTotals = {}, onRecord }: RejectedWeightsPanelProps) {
  const copy = useBatchProgressScreenCopy()
  const { weightValue } = useJuteBagLabels()
  // The rows test for undefined, so a recorded 0 grams gets a row and a weight not yet recorded
  // gets none.
  const { foreignMatterWeightInGrams: foreignMatter, defectiveBeansWeightInGrams: defectiveBeans } = preTotals
  return (
    <InfoPanel
      icon="weight-kilogram"
      title={copy.rejectedWeightsTitle}
      actionLabel={copy.recordRejectedWeightsCtaLabel}
      onActionPress={onRecord}
    >
      {foreignMatter !== undefined && <TotalRow label={copy.foreignMatterLabel} value={weightValue(foreignMatter)} />}
      {defectiveBeans !== undefined && (
        <TotalRow label={copy.defectiveBeansLabel} value={weightValue(defectiveBeans)} />
      )}
    </InfoPanel>
  )
}
