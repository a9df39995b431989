/*
 * Shows a batch's measurements in a bottom sheet, with chips that narrow them to one type. The
 * controller carries the records and the first filter in, and closing resolves it without an
 * answer. The chosen filter lives in History, apart from the dialog, so that it can be reset by
 * remounting. Records are shown in the order given, so the caller has to sort them.
 */
import { useState } from 'react'
import { FlatList, StyleSheet } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { FilterChips } from '@/app/kit/buttons'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { BatchMetricType } from '@/domain/processing'
import { MetricHistoryCard, type MetricHistoryRecord } from './MetricHistoryCard'
import { METRIC_ORDER, useBatchMetricsCopy } from './useBatchMetricsCopy'

type MetricsHistoryDialogArgs = {
  /** The newest first. */
  records: readonly MetricHistoryRecord[]
  /** What is shown at first. Nothing stands for all. */
  initialFilter?: BatchMetricType
}

type Controller = ModalController<MetricsHistoryDialogArgs, never>

export const useMetricsHistoryDialogController = (): Controller => useModalController()

/** All that was measured of a batch. */
export function MetricsHistoryDialog({ controller }: { controller: Controller }) {
  // The hooks run before the early return below, since React needs the same hooks in the same
  // order on every render.
  const { data, isOpen, opening, ref, resolve } = controller
  const { historyTitle } = useBatchMetricsCopy()
  if (!data) return null
  const onBack = () => resolve()
  // The list scrolls by itself, so the sheet must not. A new value of opening remounts History;
  // under the same key, useState would keep the earlier choice and ignore initialFilter.
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack} scrolls={false} disableDynamicSizing>
      <SheetHeader title={historyTitle} onBack={onBack} />
      <History key={opening} {...data} />
    </BottomSheet>
  )
}

function History({ records, initialFilter }: MetricsHistoryDialogArgs) {
  const { allFilterLabel, metricTypeLabel } = useBatchMetricsCopy()
  const [filter, setFilter] = useState(initialFilter)
  // The chip for all carries no value, so choosing it sets the filter to undefined, which lets
  // every record through.
  const types = METRIC_ORDER.map(value => ({ value, label: metricTypeLabel(value) }))
  return (
    <>
      <FilterChips
        chips={[{ label: allFilterLabel }, ...types]}
        selected={filter}
        onSelect={setFilter}
        style={styles.filter}
      />
      <FlatList
        data={filter ? records.filter(({ metric }) => metric.type === filter) : records}
        keyExtractor={record => record.id}
        renderItem={({ item }) => <MetricHistoryCard record={item} />}
        style={styles.list}
        contentContainerStyle={styles.records}
      />
    </>
  )
}

const styles = StyleSheet.create({
  filter: { marginVertical: styleTokens.spacing.sm },
  list: { flex: 1 },
  records: { gap: styleTokens.spacing.normal },
})
