/*
 * Shows what a shipment holds in one scrolling list, with two tabs that swap the rows between
 * batches and origins. What the caller passes as children becomes part of the list header, above
 * the tabs. Both kinds of row go through the same list, which tells them apart by whether an item
 * has a batchId. Without onBatchPress the batch rows lose their chevron and their press handler.
 */
import { type ReactNode, useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type BatchOrigin, OriginCard } from '@/app/components/batches/origins'
import { useShipmentLabels } from '@/app/components/shipments'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { Hint } from '@/app/frame/screen'
import { SegmentedButtons } from '@/app/kit/buttons'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'
import type { BatchId } from '@/domain/processing'
import type { ShipmentBatchItem } from './useShipmentData'

const ShipmentContentsTab = { Batches: 'batches', Origins: 'origins' } as const
type ShipmentContentsTab = (typeof ShipmentContentsTab)[keyof typeof ShipmentContentsTab]

type ShipmentContentsProps = {
  batches: readonly ShipmentBatchItem[]
  origins: readonly BatchOrigin[]
  onBatchPress?: (batchId: BatchId) => void
  /** What stands above and scrolls along: a lorry takes the harvests of hundreds of farmers. */
  children: ReactNode
}

/** What is in the jute bags: by batch, and by the harvests behind them. */
export function ShipmentContents({ batches, origins, onBatchPress, children }: ShipmentContentsProps) {
  // The tab lives here, so new data from the caller keeps the chosen one while this component
  // stays mounted.
  const [tab, setTab] = useState<ShipmentContentsTab>(ShipmentContentsTab.Batches)
  const tabs = [
    { label: t('hub.shipmentProgress.batchesTab'), value: ShipmentContentsTab.Batches },
    { label: t('hub.shipmentProgress.originsTab'), value: ShipmentContentsTab.Origins },
  ]
  // The batchId test picks the key as well as the row, so an origin must not carry a field of that
  // name. windowSize counts in lengths of the visible list: 5 keeps about two of them rendered
  // above and two below. The empty hint looks at batches on both tabs, so a shipment with batches
  // but no readable origins shows no rows instead of claiming that it holds nothing.
  return (
    <FlatList<ShipmentBatchItem | BatchOrigin>
      data={tab === ShipmentContentsTab.Batches ? batches : origins}
      keyExtractor={item => ('batchId' in item ? item.batchId : item.id)}
      renderItem={({ item }) =>
        'batchId' in item ? <BatchRow batch={item} onPress={onBatchPress} /> : <OriginCard origin={item} />
      }
      windowSize={5}
      style={styles.list}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.header}>
          {children}
          <SegmentedButtons buttons={tabs} selectedValue={tab} onSelect={setTab} />
        </View>
      }
      ListEmptyComponent={batches.length === 0 ? <Hint text={t('hub.shipmentProgress.noBatchesHint')} /> : null}
    />
  )
}

type BatchRowProps = { batch: ShipmentBatchItem; onPress?: (batchId: BatchId) => void }

/**
 * The press handler is wrapped when there is one and stays undefined otherwise: an unconditional
 * wrapper would give OptionalTouchArea a function for a row that leads nowhere.
 */
function BatchRow({ batch: { batchId, label, weightInGrams }, onPress }: BatchRowProps) {
  const { colors } = useAppTheme()
  const { weightOrTonsValue } = useShipmentLabels()
  return (
    <OptionalTouchArea
      onPress={onPress && (() => onPress(batchId))}
      style={[styles.batch, { backgroundColor: colors.surfaceContainer }]}
    >
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      <Text variant="bodyLarge" style={styles.weight}>
        {weightOrTonsValue(weightInGrams)}
      </Text>
      {onPress && <Glyph name="chevron-right" size={24} color={colors.onSurface} />}
    </OptionalTouchArea>
  )
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { flexGrow: 1, gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md },
  header: { gap: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.sm },
  batch: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.md,
  },
  label: { flex: 1 },
  weight: { fontWeight: '700' },
})
