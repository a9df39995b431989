/*
 * Draws a scrolling row of tabs, one for each target in the order given, and reports a tap through
 * onSelect. It keeps no state of its own: the highlight moves when the caller passes another
 * selected target. The greenhouse is no storage type, so it takes its own label while the other
 * targets go through storageTypeLabel. Colours come from the current theme, so the styles are
 * built inside the render.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { ScrollingRow } from '@/app/kit/buttons/ScrollingRow'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useJuteBagLabels } from '../useJuteBagLabels'
import { GREENHOUSE, type MoveTarget } from './useMoveChoice'

type MoveTargetTabsProps = {
  /**
   * Each target also serves as the React key of its tab, so none may occur twice.
   */
  tabs: readonly MoveTarget[]
  selected: MoveTarget
  onSelect: (tab: MoveTarget) => void
}

/** The kinds of places to which a jute bag can go. */
export function MoveTargetTabs({ tabs, selected, onSelect }: MoveTargetTabsProps) {
  const styles = getStyles(useAppTheme())
  const { storageTypeLabel, greenhouseLabel } = useJuteBagLabels()
  return (
    <ScrollingRow role="tablist">
      {tabs.map(tab => {
        const isSelected = tab === selected
        return (
          <TouchArea
            key={tab}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(tab)}
            style={[styles.tab, isSelected && styles.selectedTab]}
          >
            <Text variant="labelLarge" style={isSelected && styles.selectedLabel}>
              {tab === GREENHOUSE ? greenhouseLabel : storageTypeLabel(tab)}
            </Text>
          </TouchArea>
        )
      })}
    </ScrollingRow>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    tab: {
      minHeight: TOUCH_TARGET,
      justifyContent: 'center',
      paddingHorizontal: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.full,
      backgroundColor: colors.surfaceContainerHigh,
    },
    selectedTab: { backgroundColor: colors.primary },
    selectedLabel: { color: colors.onPrimary },
  })
