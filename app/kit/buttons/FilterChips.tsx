import type { ComponentType } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import type { IconProps } from '../icons/Drawing'
import { TouchArea } from './TouchArea'

type FilterChipsProps<Value> = {
  /** A chip without a value stands for "all": it is selected while nothing else is. */
  chips: readonly { label: string; value?: Value; Icon?: ComponentType<IconProps> }[]
  selected?: Value
  onSelect: (value: Value | undefined) => void
  /** The chips stand as far in as all else on a screen, and scroll out to its edges. */
  isWide?: boolean
  style?: StyleProp<ViewStyle>
}

export function FilterChips<Value>({ chips, selected, onSelect, isWide = false, style }: FilterChipsProps<Value>) {
  const theme = useAppTheme()
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.scroller, style]}
      contentContainerStyle={[styles.row, isWide && styles.margins]}
      role="radiogroup"
    >
      {chips.map(({ label, value, Icon }) => {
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
    </ScrollView>
  )
}

const getChipStyle = ({ colors }: AppTheme, isSelected: boolean): ViewStyle =>
  isSelected
    ? { backgroundColor: colors.secondaryContainer, borderColor: colors.secondaryContainer }
    : { borderColor: colors.outlineVariant }

/** What scrolls cuts off all around it, also the ring of the focus. */
const RING = 3

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0, marginVertical: -RING },
  row: { gap: styleTokens.spacing.sm, paddingVertical: RING },
  margins: { paddingHorizontal: styleTokens.spacing.md },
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
