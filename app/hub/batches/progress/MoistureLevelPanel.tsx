/*
 * Fits the moisture of a batch into a ValuePanel, with one action to record it and a link to its
 * history.
 */
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'
import { ValuePanel } from './ValuePanel'

type MoistureLevelPanelProps = { moisture?: number; onRecord: () => void; onViewHistory: () => void }

/**
 * Without a measurement no value is passed on, and ValuePanel then drops the history link too. A
 * moisture of 0 is still shown.
 */
export function MoistureLevelPanel({ moisture, onRecord, onViewHistory }: MoistureLevelPanelProps) {
  const copy = useBatchProgressScreenCopy()
  return (
    <ValuePanel
      icon="water-outline"
      title={copy.moistureTitle}
      actionLabel={copy.recordMoistureCtaLabel}
      onActionPress={onRecord}
      value={moisture === undefined ? undefined : copy.moistureValue(moisture)}
      linkLabel={copy.moistureHistoryCtaLabel}
      onLinkPress={onViewHistory}
    />
  )
}
