import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'

type CustomProgressBarProps = {
  currentValue: number
  maxValue: number
  label?: string
  width: number
  /** Says what is counted to those who cannot see what stands around the bar. */
  'aria-label'?: string
}

const HEIGHT = 30

/** A bar with its numbers on it. It is full from the maximum on; the numbers go on counting. */
export function CustomProgressBar({
  currentValue,
  maxValue,
  label = '',
  width,
  'aria-label': name = 'Progress',
}: CustomProgressBarProps) {
  const styles = getStyles(useAppTheme())
  const filled = maxValue > 0 ? Math.min(1, currentValue / maxValue) : 0
  const numbers = `${currentValue}/${maxValue} ${label}`
  return (
    <View
      role="progressbar"
      aria-label={name}
      aria-valuemin={0}
      aria-valuemax={maxValue}
      aria-valuenow={Math.min(currentValue, maxValue)}
      aria-valuetext={numbers.trimEnd()}
      style={[styles.track, { width }]}
    >
      <View style={[styles.fill, { width: `${filled * 100}%` }]} />
      <Text variant="titleMedium" style={styles.numbers}>
        {numbers}
      </Text>
    </View>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    track: {
      minHeight: HEIGHT,
      justifyContent: 'center',
      borderRadius: styleTokens.radius.full,
      backgroundColor: colors.surfaceVariant,
      overflow: 'hidden',
    },
    fill: { position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: colors.primaryFixedDim },
    numbers: { textAlign: 'center' },
  })
