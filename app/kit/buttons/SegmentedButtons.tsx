/*
 * Joins buttons into one outlined bar in which a single value can be selected. The caller holds
 * the selection: a press reports a value, and the bar changes when `selectedValue` does.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type SegmentedButtonsProps<Value> = {
  /**
   * Labels double as keys and must differ within a bar. An icon is drawn as it comes, without the
   * colour of the selected state.
   */
  buttons: readonly { label: string; value: Value; icon?: ReactNode }[]
  selectedValue?: Value
  onSelect: (value: Value) => void
  style?: StyleProp<ViewStyle>
}

export function SegmentedButtons<Value>({ buttons, selectedValue, onSelect, style }: SegmentedButtonsProps<Value>) {
  const styles = getStyles(useAppTheme())
  return (
    <View role="radiogroup" style={[styles.row, style]}>
      {buttons.map(({ label, value, icon }) => {
        // A strict comparison: a value that matches no button leaves the whole bar unselected, and
        // objects must be the same instances.
        const isSelected = value === selectedValue
        return (
          <TouchArea
            key={label}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onSelect(value)}
            style={[styles.button, isSelected && styles.selectedButton]}
          >
            {icon}
            <Text variant="bodyLarge" style={[styles.label, isSelected && styles.selectedLabel]}>
              {label}
            </Text>
          </TouchArea>
        )
      })}
    </View>
  )
}

/**
 * `overflow` cuts the fill of a selected end button to the round corners of the bar. Buttons start
 * from the width of their content and share what is left, so a longer caption gets a wider button.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      // Large texts stand one below the other.
      flexWrap: 'wrap',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.full,
      overflow: 'hidden',
    },
    button: {
      flexGrow: 1,
      flexShrink: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      alignContent: 'center',
      alignItems: 'center',
      columnGap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      paddingHorizontal: styleTokens.spacing.normal,
    },
    selectedButton: { backgroundColor: colors.primaryFixedDim },
    label: { flexShrink: 1, textAlign: 'center' },
    selectedLabel: { color: colors.onPrimaryContainer, fontWeight: '700' },
  })
