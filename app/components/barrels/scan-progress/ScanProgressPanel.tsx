/*
 * Lays out an info card beside a card with the barrel count, and a progress bar below them. The
 * bar takes its width as a number, so the panel measures itself on layout, keeps the result in
 * state and draws again with it. The progress values pass through to the bar unchanged.
 */
import { type ReactNode, useState } from 'react'
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'
import { CustomProgressBar } from '@/app/kit/controls'
import { CloseBarrelImage } from '@/app/kit/pictures'

type ScanProgressPanelProps = {
  /** What is scanned for. */
  info: ReactNode
  /** How many barrels there are to scan. */
  count: number
  /** Makes the count lead to them. */
  onCountPress?: () => void
  /**
   * Separate from count, as the progress may run in another unit than barrels, which progressLabel
   * then names.
   */
  maxValue: number
  currentValue: number
  /** The unit of the progress. */
  progressLabel?: string
  style?: StyleProp<ViewStyle>
}

/** The head of a scanning screen that works towards a goal. */
export function ScanProgressPanel({
  info,
  count,
  onCountPress,
  maxValue,
  currentValue,
  progressLabel,
  style,
}: ScanProgressPanelProps) {
  const styles = getStyles(useAppTheme())
  // Zero until the first layout has been reported. The subtraction below would then give a
  // negative width, so it is held at 0.
  const [width, setWidth] = useState(0)
  // A reported width of 0 is ignored and the last one kept, so the bar does not collapse. The bar
  // gets the panel's width less the padding on both sides: with a padding of 16, a panel of 360
  // leaves 328.
  return (
    <View style={[styles.panel, style]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || width)}>
      <View style={styles.cards}>
        <View style={[styles.card, styles.info]}>{info}</View>
        <OptionalTouchArea aria-label={t('common.barrels', { count })} onPress={onCountPress} style={styles.card}>
          <Image source={CloseBarrelImage} resizeMode="contain" style={styles.image} aria-hidden />
          <Text variant="titleLarge" style={styles.count}>
            {count}
          </Text>
        </OptionalTouchArea>
      </View>
      <CustomProgressBar
        maxValue={maxValue}
        currentValue={currentValue}
        label={progressLabel}
        width={Math.max(0, width - 2 * styleTokens.spacing.padded)}
      />
    </View>
  )
}

/**
 * The panel's padding must stay the same token that the bar's width is reckoned with; if only one
 * changes, the bar no longer fills the panel exactly.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    panel: {
      gap: styleTokens.spacing.padded,
      padding: styleTokens.spacing.padded,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    cards: { flexDirection: 'row', gap: styleTokens.spacing.padded },
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      padding: styleTokens.spacing.sm,
      borderRadius: styleTokens.radius.md,
      backgroundColor: colors.surfaceContainerLowest,
    },
    info: { flex: 1, flexDirection: 'column', justifyContent: 'center', alignItems: 'flex-start', gap: 0 },
    image: { width: 24, height: 34 },
    count: { fontWeight: '700' },
  })
