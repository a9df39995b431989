/*
 * Offers a row of chips of which one can be selected, and scrolls when they don't fit. The
 * selection is held by the caller: a press only reports the chip's value, and the new look comes
 * with the next `selected`. Sizes are fixed in one style sheet, while colours are picked per chip
 * from the theme.
 */
import type { ComponentType } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import type { IconProps } from '../icons/Drawing'
import { ScrollingRow } from './ScrollingRow'
import { TouchArea } from './TouchArea'

type FilterChipsProps<Value> = {
  /** A chip without a value stands for "all": it is selected while nothing else is. */
  chips: readonly { label: string; value?: Value; Icon?: ComponentType<IconProps> }[]
  selected?: Value
  /**
   * Gets undefined when the chip for "all" is pressed. Pressing the selected chip reports its
   * value again and doesn't clear it.
   */
  onSelect: (value: Value | undefined) => void
  isWide?: boolean
  style?: StyleProp<ViewStyle>
}

export function FilterChips<Value>({ chips, selected, onSelect, isWide = false, style }: FilterChipsProps<Value>) {
  const theme = useAppTheme()
  return (
    <ScrollingRow role="radiogroup" isWide={isWide} style={style}>
      {chips.map(({ label, value, Icon }) => {
        // Compared by identity, so objects as values must be the same instances. With nothing
        // selected, undefined equals the missing value of the "all" chip. Labels serve as keys and
        // must differ.
        const isSelected = value === selected
        return (
          <TouchArea
            key={label}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onSelect(value)}
            style={styles.touchArea}
          >
            <View style={[styles.chip, getChipStyle(theme, isSelected)]}>
              {Icon && <Icon width={18} height={18} color={theme.colors.onSurfaceVariant} />}
              <Text variant="labelLarge" style={{ color: theme.colors.onSecondaryContainer }}>
                {label}
              </Text>
            </View>
          </TouchArea>
        )
      })}
    </ScrollingRow>
  )
}

/**
 * The border stays in both states, in the colour of the fill when selected, so a chip doesn't
 * change size when it is pressed.
 */
const getChipStyle = ({ colors }: AppTheme, isSelected: boolean): ViewStyle =>
  isSelected
    ? { backgroundColor: colors.secondaryContainer, borderColor: colors.secondaryContainer }
    : { borderColor: colors.outlineVariant }

const styles = StyleSheet.create({
  // A chip looks lighter than it is to hit.
  touchArea: { minHeight: TOUCH_TARGET, minWidth: TOUCH_TARGET, justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    gap: styleTokens.spacing.sm,
    minHeight: 36,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: styleTokens.spacing.md,
    borderWidth: 1,
    borderRadius: styleTokens.radius.sm,
  },
})
