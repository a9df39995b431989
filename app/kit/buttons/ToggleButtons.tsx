/*
 * Shows equally wide buttons of which one can be selected, each with an optional count in a badge.
 * The caller holds the selection and gets the value of a pressed button. For each button the
 * selected and disabled states are worked out first, and `getButtonStyle` turns them, with the
 * number of buttons, into one set of styles.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type ToggleButtonsProps<Value> = {
  /** A button with the count 0 leads to an empty view and can't be pressed. */
  buttons: readonly { label: string; value: Value; count?: number }[]
  selectedValue?: Value
  onSelect: (value: Value) => void
  style?: StyleProp<ViewStyle>
}

export function ToggleButtons<Value>({ buttons, selectedValue, onSelect, style }: ToggleButtonsProps<Value>) {
  const theme = useAppTheme()
  return (
    <View role="radiogroup" style={[styles.row, style]}>
      {buttons.map(({ label, value, count }) => {
        const isSelected = value === selectedValue
        // Only an exact 0 disables. A button without a count stays pressable and gets no badge.
        const isDisabled = count === 0
        const look = getButtonStyle(theme, isSelected, isDisabled, buttons.length)
        return (
          <TouchArea
            key={label}
            role="radio"
            aria-checked={isSelected}
            disabled={isDisabled}
            onPress={() => onSelect(value)}
            style={look.button}
          >
            {count !== undefined && (
              <View style={look.badge}>
                <Text variant="labelLarge" style={look.count}>
                  {count}
                </Text>
              </View>
            )}
            <Text variant="titleMedium" style={look.label}>
              {label}
            </Text>
          </TouchArea>
        )
      })}
    </View>
  )
}

/**
 * Disabled is asked first, so a selected button whose count drops to 0 turns grey. Its greys are
 * fixed and don't follow the theme.
 */
const getColors = ({ colors }: AppTheme, isSelected: boolean, isDisabled: boolean) => {
  if (isDisabled) return { fill: '#e9e3de', badge: '#eee8e3', count: '#b5a599', label: '#9c9794' }
  if (isSelected) {
    return {
      fill: colors.secondary,
      badge: colors.secondaryContainer,
      count: colors.onSecondaryContainer,
      label: colors.onSecondary,
    }
  }
  return {
    fill: colors.secondaryContainer,
    badge: colors.secondaryFixedDim,
    count: colors.onSecondaryFixedVariant,
    label: colors.onSecondaryContainer,
  }
}

/**
 * Each button gives up one percent of the row for the gaps. Two buttons take 49% each and leave 2%
 * between them; four take 24% each and leave 4% for three gaps. The shape depends on the selection
 * alone, so a selected button stays fully round even when disabled.
 */
export const getButtonStyle = (theme: AppTheme, isSelected: boolean, isDisabled: boolean, buttonCount: number) => {
  const colors = getColors(theme, isSelected, isDisabled)
  return StyleSheet.create({
    button: {
      width: `${100 / buttonCount - 1}%`,
      flexDirection: 'row',
      // With large text the count moves above the label.
      flexWrap: 'wrap',
      justifyContent: 'center',
      alignContent: 'center',
      alignItems: 'center',
      columnGap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      padding: styleTokens.spacing.xs,
      borderRadius: isSelected ? styleTokens.radius.full : styleTokens.radius.sm,
      backgroundColor: colors.fill,
    },
    badge: {
      minWidth: 24,
      height: 24,
      justifyContent: 'center',
      alignItems: 'center',
      paddingHorizontal: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.full,
      backgroundColor: colors.badge,
    },
    count: { color: colors.count },
    label: { flexShrink: 1, textAlign: 'center', color: colors.label },
  })
}

/**
 * `space-between` turns the percent left over by the button widths into even gaps. With a fixed
 * `gap` added, the buttons could need more than the row has.
 */
export const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
})
