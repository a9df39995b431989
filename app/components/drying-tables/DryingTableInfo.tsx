import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'
import { ringRoom } from '@/app/kit/buttons/ringRoom'
import { BottomTabBatchIcon } from '@/app/kit/icons'
import type { BatchId, DryingTable } from '@/domain/processing'
import { capitalizeFirstLetter, InfoItem, transformDashedText } from '../barrels/barrel-info'
import { type BatchLabels, useBatchLabelsById } from '../batches'

export const useDryingTableInfoCopy = () => ({
  labelNumberLabel: t('general.dryingTableInfo.labelNumberLabel'),
  greenhouseLabel: t('general.dryingTableInfo.greenhouseLabel'),
  statusLabel: t('general.dryingTableInfo.statusLabel'),
  batchesTitle: (count: number) =>
    t(count > 1 ? 'general.dryingTableInfo.batchesLabel' : 'general.dryingTableInfo.batchLabel', { count }),
})

type DryingTableInfoProps = { dryingTable: DryingTable; onBatchPress?: (batchId: BatchId) => void }

/** A drying table, and the batches on it. */
export function DryingTableInfo({ dryingTable, onBatchPress }: DryingTableInfoProps) {
  const copy = useDryingTableInfoCopy()
  const { labelNumber, greenhouseNumber, status, busySections } = dryingTable
  const batchLabels = useBatchLabelsById({ batchIds: busySections.map(({ batchId }) => batchId) })
  return (
    <View style={infoStyles.rows}>
      <InfoItem icon="tag-outline" label={copy.labelNumberLabel} value={labelNumber} />
      <InfoItem icon="greenhouse" label={copy.greenhouseLabel} value={String(greenhouseNumber)} />
      <InfoItem icon="check" label={copy.statusLabel} value={capitalizeFirstLetter(transformDashedText(status))} />
      {busySections.length > 0 && (
        <DryingTableBatches busySections={busySections} batchLabels={batchLabels} onBatchPress={onBatchPress} />
      )}
    </View>
  )
}

const infoStyles = StyleSheet.create({ rows: { gap: styleTokens.spacing.md, marginBottom: styleTokens.spacing.md } })

type DryingTableBatchesProps = {
  busySections: DryingTable['busySections']
  batchLabels: BatchLabels
  /** Makes each batch lead somewhere. */
  onBatchPress?: (batchId: BatchId) => void
}

/** The batches that share a table, and how much of it each one takes. */
export function DryingTableBatches({ busySections, batchLabels, onBatchPress }: DryingTableBatchesProps) {
  const { batchesTitle } = useDryingTableInfoCopy()
  const theme = useAppTheme()
  const styles = getStyles(theme)
  return (
    <View>
      <View style={styles.titleRow}>
        <BottomTabBatchIcon width={20} height={20} color={theme.colors.onSurfaceVariant} />
        <Text variant="titleSmall" style={styles.title}>
          {batchesTitle(busySections.length)}
        </Text>
      </View>
      {busySections.map(({ batchId, sizeType }) => (
        <OptionalTouchArea
          key={batchId}
          onPress={onBatchPress && (() => onBatchPress(batchId))}
          style={[styles.row, onBatchPress && styles.link]}
        >
          <Text variant="bodyLarge" style={styles.label}>
            {batchLabels.get(batchId)}
          </Text>
          <Text variant="bodyLarge" style={styles.size}>
            {sizeType}
          </Text>
          {onBatchPress && <Glyph name="chevron-right" size={24} color={theme.colors.onSurface} />}
        </OptionalTouchArea>
      ))}
    </View>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    titleRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
    title: { fontWeight: '700', color: colors.onSurfaceVariant },
    row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm, minHeight: 32 },
    link: { minHeight: TOUCH_TARGET, ...ringRoom },
    label: { flex: 1 },
    size: { color: colors.onSurfaceVariant },
  })
