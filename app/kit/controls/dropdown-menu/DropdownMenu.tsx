/*
 * Draws a floating list of choices in a menu layer, at the place its caller measured. The caller
 * owns the open state and the anchor. A touch outside, the back button and a chosen entry merely
 * ask for closing through `onDismiss`, and the menu goes once the caller passes `isOpen` as false.
 */
import { Pressable, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, type GlyphName, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../../buttons/TouchArea'
import { Layer, useLayerBackButton } from '../../layers'
import { getStyles } from './styles'
import type { MenuAnchor } from './useDropdownMenu'

/**
 * `label` doubles as the React key, so two entries of one menu must not share a text.
 */
type MenuEntry = { label: string; onPress: () => void; isDestructive?: boolean; glyph?: GlyphName; isChosen?: boolean }

type DropdownMenuProps = {
  isOpen: boolean
  anchor?: MenuAnchor
  items: readonly MenuEntry[]
  onDismiss: () => void
  minWidth?: number
}

export function DropdownMenu({ isOpen, anchor, items, onDismiss, minWidth = 160 }: DropdownMenuProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  // Open without an anchor counts as closed, as the menu would have no place to stand.
  const isShown = isOpen && anchor !== undefined
  // Stands before the early return because hooks must run in the same order at every drawing. A
  // closed menu passes undefined instead of a handler.
  useLayerBackButton('menu', isShown ? onDismiss : undefined)
  if (!isShown) return null

  // The texts line up, also of entries without a symbol.
  const hasGlyphs = items.some(({ glyph }) => glyph)

  return (
    <Layer kind="menu">
      <Pressable style={StyleSheet.absoluteFill} onPress={onDismiss} tabIndex={-1} aria-hidden />
      <View role="menu" tabIndex={-1} style={[styles.menu, { minWidth }, anchor]}>
        {items.map(({ label, onPress, isDestructive, glyph, isChosen }) => (
          <TouchArea
            key={label}
            role="menuitem"
            aria-checked={isChosen}
            style={[styles.item, isChosen && styles.chosen]}
            onPress={() => {
              // Dismisses first, so whatever the entry opens is requested after the closing and
              // isn't undone by it.
              onDismiss()
              onPress()
            }}
          >
            {hasGlyphs && (
              <View style={styles.glyph}>
                {glyph && <Glyph name={glyph} size={20} color={theme.colors.onSurface} />}
              </View>
            )}
            <Text variant="bodyLarge" style={[styles.label, isDestructive && { color: theme.colors.error }]}>
              {label}
            </Text>
          </TouchArea>
        ))}
      </View>
    </Layer>
  )
}
