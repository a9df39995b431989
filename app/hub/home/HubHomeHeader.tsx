/*
 * Renders the title of a home tab with an optional menu of further actions beside it. Leaving out
 * the items has the same effect as an empty list: the menu button isn't rendered.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { MoreMenu } from '@/app/kit/controls'

/**
 * The items take their type from the menu control, so a change there is checked here too.
 */
type HubHomeHeaderProps = { title: string; menuItems?: ComponentProps<typeof MoreMenu>['items'] }

/** The name of a tab, and what else it leads to. */
export function HubHomeHeader({ title, menuItems = [] }: HubHomeHeaderProps) {
  return (
    <View style={styles.header}>
      <Text variant="headlineMedium" role="heading" style={styles.title}>
        {title}
      </Text>
      {menuItems.length > 0 && <MoreMenu items={menuItems} />}
    </View>
  )
}

/**
 * The title takes all free width, which pushes the menu to the end of the row.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: styleTokens.spacing.md,
  },
  title: { flex: 1, fontWeight: '700' },
})
