/*
 * Lays out a heading and one pressable tile per option as a radio group. The choice lives with the
 * caller: a press hands the option's value to `onSelect`, and the tile fills in once that value
 * comes back as `selected`.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type MetricOptionsProps<Value> = {
  label: string
  options: readonly { value: Value; label: string }[]
  /**
   * While it is undefined no option equals it, so no tile is checked.
   */
  selected?: Value
  onSelect: (value: Value) => void
}

/** Tiles of which one is chosen. */
export function MetricOptions<Value extends string>({ label, options, selected, onSelect }: MetricOptionsProps<Value>) {
  const styles = getStyles(useAppTheme())
  return (
    <View role="radiogroup" aria-label={label} style={styles.options}>
      <Text variant="titleMedium" style={styles.label}>
        {label}
      </Text>
      {options.map(option => (
        <TouchArea
          key={option.value}
          role="radio"
          aria-checked={option.value === selected}
          onPress={() => onSelect(option.value)}
          style={[styles.tile, option.value === selected && styles.selectedTile]}
        >
          <Text variant="titleMedium" style={styles.tileLabel}>
            {option.label}
          </Text>
        </TouchArea>
      ))}
    </View>
  )
}

/**
 * The label's full width pushes the tiles onto rows below it. With an odd number of tiles the last
 * one grows across its whole row.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    options: { flexDirection: 'row', flexWrap: 'wrap', gap: styleTokens.spacing.sm },
    label: { width: '100%' },
    tile: {
      flexGrow: 1,
      // Two in a row, with the gap between them.
      flexBasis: '40%',
      minHeight: 72,
      justifyContent: 'center',
      padding: styleTokens.spacing.sm,
      borderWidth: 2,
      borderColor: colors.primaryFixedDim,
      borderRadius: styleTokens.radius.lg,
    },
    selectedTile: { backgroundColor: colors.primaryFixedDim },
    tileLabel: { textAlign: 'center' },
  })
