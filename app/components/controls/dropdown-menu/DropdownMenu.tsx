import { Pressable, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/shell/core/theme'
import { TouchArea } from '../../buttons/TouchArea'
import { Layer, useLayerBackButton } from '../../layers'
import { getStyles } from './styles'
import type { MenuAnchor } from './useDropdownMenu'

type MenuEntry = { label: string; onPress: () => void; isDestructive?: boolean }

type DropdownMenuProps = {
  isOpen: boolean
  anchor?: MenuAnchor
  items: readonly MenuEntry[]
  onDismiss: () => void
}

export function DropdownMenu({ isOpen, anchor, items, onDismiss }: DropdownMenuProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const isShown = isOpen && anchor !== undefined
  useLayerBackButton('menu', isShown ? onDismiss : undefined)
  if (!isShown) return null

  return (
    <Layer kind="menu">
      <Pressable style={StyleSheet.absoluteFill} onPress={onDismiss} tabIndex={-1} aria-hidden />
      <View role="menu" tabIndex={-1} style={[styles.menu, anchor]}>
        {items.map(({ label, onPress, isDestructive }) => (
          <TouchArea
            key={label}
            role="menuitem"
            style={styles.item}
            onPress={() => {
              onDismiss()
              onPress()
            }}
          >
            <Text variant="bodyLarge" style={isDestructive && { color: theme.colors.error }}>
              {label}
            </Text>
          </TouchArea>
        ))}
      </View>
    </Layer>
  )
}
