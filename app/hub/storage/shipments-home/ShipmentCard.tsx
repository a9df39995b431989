/*
 * Draws one shipment as a touchable card: title and total weight above, grade and number of bags
 * below. It takes the totals ready-made from the item and leaves formatting to the shared shipment
 * labels, so it computes nothing itself.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { ShipmentGradeMark, useShipmentLabels } from '@/app/components/shipments'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { ShipmentItem } from './useShipments'

/**
 * The press hands back the whole item, so the list can pass one handler for all cards and pick the
 * shipment from its argument.
 */
type ShipmentCardProps = { item: ShipmentItem; onPress: (item: ShipmentItem) => void }

export function ShipmentCard({ item, onPress }: ShipmentCardProps) {
  const { colors } = useAppTheme()
  const { weightOrTonsValue, juteBagsCountValue } = useShipmentLabels()
  return (
    <TouchArea onPress={() => onPress(item)} style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      <View style={styles.row}>
        <Text variant="titleMedium" style={styles.title}>
          {item.shipment.title}
        </Text>
        <Text variant="titleMedium" style={styles.weight}>
          {weightOrTonsValue(item.totalWeightInGrams)}
        </Text>
      </View>
      <View style={styles.row}>
        <ShipmentGradeMark grade={item.shipment.grade} />
        <Text variant="bodyMedium" style={{ color: colors.onSurfaceVariant }}>
          {juteBagsCountValue(item.juteBagsCount)}
        </Text>
      </View>
    </TouchArea>
  )
}

/**
 * Title and weight share a row. The title may shrink and wrap while the weight may not, so a long
 * title can't squeeze the number.
 */
const styles = StyleSheet.create({
  card: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md, borderRadius: styleTokens.radius.md },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: styleTokens.spacing.normal },
  // Else a browser would not break a long word.
  title: { flexShrink: 1, minWidth: 0 },
  weight: { flexShrink: 0 },
})
