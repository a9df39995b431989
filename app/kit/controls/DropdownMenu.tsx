/*
 * Places a menu by the measured position of a button and shows it in a layer above the screen. The
 * hook holds the anchor and the open state; its caller attaches the ref to a view and passes the
 * rest on to the component. A press beside the menu, the back button or the choice of an entry all
 * end in onDismiss, which has to set isOpen to false.
 */
import { useRef, useState } from 'react'
import { Dimensions, Pressable, type Role, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { Layer, useLayerBackButton } from '../layers'

type MenuAnchor = { top: number; right: number }

/** Opens a menu under the button that holds `anchorRef`: their right edges line up. */
export const useDropdownMenu = () => {
  const anchorRef = useRef<View>(null)
  const [anchor, setAnchor] = useState<MenuAnchor>()
  const [isOpen, setIsOpen] = useState(false)

  // Measuring answers through a callback, so the menu opens only once the position is known.
  // Without a mounted view nothing happens.
  const open = () =>
    anchorRef.current?.measureInWindow((x, y, width, height) => {
      // Both values are distances from the window's edges. In a window 400 wide, a button at x 340
      // and y 10, 48 by 48, gives right 400 - 388 = 12 and top 58.
      setAnchor({ top: y + height, right: Dimensions.get('window').width - (x + width) })
      setIsOpen(true)
    })
  // The anchor stays behind, and the next opening measures again and replaces it.
  const close = () => setIsOpen(false)

  return { anchorRef, anchor, isOpen, open, close }
}

/** One of several entries of which one holds. The types do not know it, browsers do. */
const MENU_CHOICE = 'menuitemradio' as Role

/**
 * The label is also the React key, so it must be unique within a menu. An isChosen of false still
 * marks an entry as one of several choices; undefined makes it a plain one.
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
  const isShown = isOpen && anchor !== undefined
  // Called before the early return, since hooks must run in the same order on every render. A
  // hidden menu passes no handler.
  useLayerBackButton('menu', isShown ? onDismiss : undefined)
  if (!isShown) return null

  // The texts line up, also of entries without a symbol.
  const hasGlyphs = items.some(({ glyph }) => glyph)

  return (
    <Layer kind="menu">
      <Pressable style={StyleSheet.absoluteFill} onPress={onDismiss} tabIndex={-1} aria-hidden />
      <View role="menu" style={[styles.menu, { minWidth }, anchor]}>
        {items.map(({ label, onPress, isDestructive, glyph, isChosen }) => (
          <TouchArea
            key={label}
            role={isChosen === undefined ? 'menuitem' : MENU_CHOICE}
            aria-checked={isChosen}
            style={[styles.item, isChosen && styles.chosen]}
            onPress={() => {
              // Closing comes first, so that whatever the entry sets off, such as opening this
              // menu again, has the last word.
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

export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    menu: {
      position: 'absolute',
      maxWidth: '90%',
      paddingVertical: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.surfaceContainerHigh,
      ...styleTokens.shadow[2],
    },
    item: {
      minHeight: TOUCH_TARGET,
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.md,
    },
    chosen: { backgroundColor: colors.secondaryContainer },
    glyph: { width: 24, alignItems: 'center' },
    label: { flexShrink: 1 },
  })
