/*
 * Draws the bar at the bottom of the hub's home, with an icon and a title for each tab key. It
 * keeps no selection of its own: the parent passes the selected key, and a press reports the new
 * one back. Tabs without a heading on their screen still have their title here.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useKeyboardInset } from '@/app/kit/keyboard'
import { type HubTabKey, hubTabKeys, hubTabs } from './hubTabs'

export function HubTabBar({ selected, onSelect }: { selected: HubTabKey; onSelect: (tab: HubTabKey) => void }) {
  const { colors } = useAppTheme()
  const { keyboardInset, bottomInset } = useKeyboardInset()
  // The keyboard covers the bar. As high as the keyboard, it leaves all room above that to the tab.
  const room = { minHeight: keyboardInset, paddingBottom: bottomInset }
  // With a keyboard inset of 300 the bar is at least 300 high, and the scene above it, which takes
  // the remaining space, ends where the keyboard begins. With an inset of 0 the tabs and the
  // bottom padding determine the height.
  return (
    <View role="tablist" style={[styles.bar, room, { backgroundColor: colors.surfaceContainer }]}>
      {hubTabKeys.map(key => {
        const { title, Icon } = hubTabs[key]
        const isSelected = key === selected
        // Icon and title share one colour, chosen to be readable on the pill when selected and on
        // the bar when not.
        const color = isSelected ? colors.onSecondaryContainer : colors.onSurfaceVariant
        return (
          <TouchArea key={key} role="tab" aria-selected={isSelected} onPress={() => onSelect(key)} style={styles.tab}>
            <View style={[styles.pill, isSelected && { backgroundColor: colors.secondaryContainer }]}>
              <Icon color={color} />
            </View>
            <Text variant="labelMedium" numberOfLines={1} style={[{ color }, isSelected && styles.selectedTitle]}>
              {t(title)}
            </Text>
          </TouchArea>
        )
      })}
    </View>
  )
}

/**
 * The pill has the same size whether selected or not, so a selection changes its background
 * without shifting the icons.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row' },
  tab: {
    // A long title takes more room than its neighbours once texts are large.
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    gap: styleTokens.spacing.xs,
    paddingTop: styleTokens.spacing.normal,
    paddingBottom: styleTokens.spacing.md,
  },
  pill: {
    width: 64,
    height: 32,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: styleTokens.radius.lg,
  },
  selectedTitle: { fontWeight: '700' },
})
