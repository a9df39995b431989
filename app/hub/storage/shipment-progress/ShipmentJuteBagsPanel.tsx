/*
 * Shows the number of jute bags and their total weight in one line that opens the full list, with
 * a button below it for adding more. It holds no state: the figures and both actions come from the
 * caller.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useShipmentLabels } from '@/app/components/shipments'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { ringRoom } from '@/app/kit/buttons/ringRoom'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type ShipmentJuteBagsPanelProps = {
  count: number
  totalWeightInGrams: number
  onViewAll: () => void
  /** While jute bags can be added. */
  onAdd?: () => void
}

/** How much a shipment holds by now. */
export function ShipmentJuteBagsPanel({ count, totalWeightInGrams, onViewAll, onAdd }: ShipmentJuteBagsPanelProps) {
  const { colors } = useAppTheme()
  const { juteBagsValue } = useShipmentLabels()
  // Leaving out onAdd removes the button altogether rather than disabling it. The totals stay
  // pressable, so the bags can still be looked through when none can be added.
  return (
    <View style={[styles.panel, { backgroundColor: colors.surfaceContainer }]}>
      <TouchArea onPress={onViewAll} style={styles.totals}>
        <Text variant="titleMedium" style={styles.text}>
          {juteBagsValue(count, totalWeightInGrams)}
        </Text>
        <Glyph name="chevron-right" size={24} color={colors.onSurface} />
      </TouchArea>
      {onAdd && <PillButton glyph="plus" label={t('hub.shipmentProgress.addJuteBagCta')} onPress={onAdd} />}
    </View>
  )
}

/**
 * The totals line keeps at least TOUCH_TARGET in height, as its text alone may be lower.
 */
const styles = StyleSheet.create({
  panel: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md, borderRadius: styleTokens.radius.lg },
  totals: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: TOUCH_TARGET,
    ...ringRoom,
  },
  text: { flex: 1, fontWeight: '700' },
})
