/*
 * Shows one harvest as a card: grower and farm on the left, date and amount on the right, and a
 * panel with pH and Brix below. The amount is put together by useOriginCardCopy, while Measurement
 * fills in a dash for a missing reading. Without onPress the same content is shown in a plain
 * View.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { useJuteBagLabels } from '@/app/components/jute-bags/useJuteBagLabels'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { CDateTime } from '@/domain/kernel'
import type { BatchOrigin } from './readBatchOrigin'

type OriginCardProps = { origin: BatchOrigin; style?: StyleProp<ViewStyle>; onPress?: () => void }

const UNKNOWN = '—'

/** One harvest of a batch: who grew it, how much it was, and how it was measured. */
export function OriginCard({ origin, style, onPress }: OriginCardProps) {
  const styles = getStyles(useAppTheme())
  const copy = useOriginCardCopy()
  const { farmerName, farmName, harvestDate, volumeInLiters, weightInGrams, ph, brixPct } = origin
  // Built once and placed in either wrapper below. A missing volume shows a dash even when the
  // weight is known, because the weight is only ever added to a volume.
  const content = (
    <>
      <View style={styles.header}>
        <View style={styles.grower}>
          <Text variant="titleMedium">{farmerName}</Text>
          <Text variant="bodyMedium">{farmName}</Text>
        </View>
        <View>
          <Text variant="bodyLarge" style={styles.amount}>
            {copy.harvestDateLabel(harvestDate)}
          </Text>
          <Text variant="bodyLarge" style={styles.amount}>
            {volumeInLiters === undefined ? UNKNOWN : copy.totalsValue(volumeInLiters, weightInGrams)}
          </Text>
        </View>
      </View>
      <View style={styles.panel}>
        <Measurement label={copy.phLabel} value={ph} />
        <View style={styles.line} />
        <Measurement label={copy.brixPctLabel} value={brixPct} />
      </View>
    </>
  )
  // With nothing to open, the card must not react to touch or present itself as a button.
  if (!onPress) return <View style={[styles.card, style]}>{content}</View>
  return (
    <TouchArea onPress={onPress} style={[styles.card, style]}>
      {content}
    </TouchArea>
  )
}

/**
 * The default applies only to undefined, so a reading of 0 is shown as 0 and not as a dash.
 */
function Measurement({ label, value = UNKNOWN }: { label: string; value?: number | string }) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.measurement}>
      <Text variant="bodyMedium">{label}</Text>
      <Text variant="bodyMedium">{value}</Text>
    </View>
  )
}

const useOriginCardCopy = () => {
  const { formatDate } = useFormatDate()
  const { weightValue } = useJuteBagLabels()
  return {
    phLabel: t('general.origin.phLabel'),
    brixPctLabel: t('general.origin.brixPctLabel'),
    harvestDateLabel: (date: CDateTime) => formatDate(date, 'LLL dd') ?? '',
    // Volume is rounded to whole litres, and the weight follows only if it is neither missing nor
    // 0. So 120.4 litres and 95500 grams give "120 L, 95.50 kg", while 120.5 litres and 0 grams
    // give "121 L".
    totalsValue: (litres: number, grams?: number) => {
      const volume = t('common.liters', { count: Math.round(litres) })
      return grams ? `${volume}, ${weightValue(grams)}` : volume
    },
  }
}

/**
 * Takes the theme so that colours follow it, which means the styles are made anew on each render
 * of the card and of Measurement.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      gap: styleTokens.spacing.normal,
      padding: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    header: { flexDirection: 'row', gap: styleTokens.spacing.sm },
    grower: { flex: 1 },
    amount: { fontWeight: '700', textAlign: 'right' },
    panel: {
      paddingHorizontal: styleTokens.spacing.normal,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.surface,
    },
    measurement: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      paddingVertical: styleTokens.spacing.sm,
    },
    line: { height: StyleSheet.hairlineWidth, backgroundColor: colors.outlineVariant },
  })
