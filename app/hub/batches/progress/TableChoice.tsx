/*
 * Draws a row of chips that act as a radio group, one for each label. It keeps no state: a press
 * reports the position, and the chip is marked once the parent passes that position back as
 * selected.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

/**
 * Positions count from 0 in the order of labels. The labels also serve as keys, so they have to
 * differ from each other.
 */
type TableChoiceProps = { labels: readonly string[]; selected: number; onSelect: (position: number) => void }

/** The tables of a batch, of which one is looked at. */
export function TableChoice({ labels, selected, onSelect }: TableChoiceProps) {
  const styles = getStyles(useAppTheme())
  return (
    <View role="radiogroup" style={styles.row}>
      {labels.map((label, position) => {
        // Told to screen readers through aria-checked as well as by colour.
        const isSelected = position === selected
        return (
          <TouchArea
            key={label}
            role="radio"
            aria-checked={isSelected}
            onPress={() => onSelect(position)}
            style={[styles.chip, isSelected && styles.selected]}
          >
            <Text variant="titleMedium" style={isSelected && styles.selectedLabel}>
              {label}
            </Text>
          </TouchArea>
        )
      })}
    </View>
  )
}

/**
 * Built from the theme, so the colours follow it. The selected style comes after chip and
 * overrides its border colour but not its width, so a chip keeps its size when selected.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1, gap: styleTokens.spacing.sm },
    chip: {
      minWidth: TOUCH_TARGET,
      minHeight: TOUCH_TARGET,
      justifyContent: 'center',
      alignItems: 'center',
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.sm,
    },
    selected: { borderColor: colors.primary, backgroundColor: colors.primary },
    selectedLabel: { color: colors.onPrimary },
  })
