import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'

type HubHomeHeaderProps = { title: string; menuItems?: ComponentProps<typeof DropdownMenu>['items'] }

/** The name of a tab, and what else it leads to. */
export function HubHomeHeader({ title, menuItems = [] }: HubHomeHeaderProps) {
  const menu = useDropdownMenu()
  return (
    <View style={styles.header}>
      <Text variant="headlineMedium" role="heading" style={styles.title}>
        {title}
      </Text>
      {menuItems.length > 0 && (
        <View ref={menu.anchorRef} collapsable={false}>
          <RoundIconButton glyph="dots-vertical" label="More" onPress={menu.open} />
        </View>
      )}
      <DropdownMenu isOpen={menu.isOpen} anchor={menu.anchor} items={menuItems} onDismiss={menu.close} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: styleTokens.spacing.md,
  },
  title: { flex: 1, fontWeight: '700' },
})
