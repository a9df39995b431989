/*
 * Draws a card with a number of barrels and the name of their quality status. The status picks the
 * colours through getLook, but a count of zero takes the neutral look instead.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import type { BarrelHarvestQualityControlStatus } from '@/domain/collection'

type QualityCountCardProps = { type: BarrelHarvestQualityControlStatus; count: number }

/** How many barrels an outcome is about. One without any barrel stands back. */
export function QualityCountCard({ type, count }: QualityCountCardProps) {
  // Leaving out the type for a zero count changes the colours only. The label below still uses the
  // real type.
  const look = getLook(useAppTheme(), count > 0 ? type : undefined)
  return (
    <View style={[styles.card, look.card]}>
      <Text variant="displayMedium" style={[styles.text, look.text]}>
        {count}
      </Text>
      <Text variant="titleMedium" style={[styles.text, look.text]}>
        {labelOf(type)}
      </Text>
    </View>
  )
}

/**
 * The text for rejected has the key bad, while good and fair are keys as they are. A new status
 * needs a text under its own name or a case here.
 */
const labelOf = (type: BarrelHarvestQualityControlStatus): string =>
  t(`hub.qualityControl.harvestQualityControl.${type === 'rejected' ? 'bad' : type}`)

const getLook = ({ colors }: AppTheme, type?: BarrelHarvestQualityControlStatus) => {
  const [fill, color] = {
    none: [undefined, colors.onSurface],
    good: [colors.successContainer, colors.onSuccessContainer],
    fair: [colors.warningContainer, colors.onWarningContainer],
    rejected: [colors.errorContainer, colors.onErrorContainer],
  }[type ?? 'none']
  // Without a type, fill is undefined: the card gets the outline colour as border, no background
  // and half opacity. With good, border and background share successContainer at full opacity.
  return {
    card: { borderColor: fill ?? colors.outlineVariant, backgroundColor: fill, opacity: type ? 1 : 0.5 },
    text: { color },
  }
}

const styles = StyleSheet.create({
  card: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: styleTokens.spacing.md,
    borderWidth: 2,
    borderRadius: styleTokens.radius.lg,
  },
  text: { fontWeight: '700', textAlign: 'center' },
})
