/*
 * Shows a list of actions in a layer over the screen, at a place that the caller has measured. The
 * caller owns the open state: a press outside, the back button and the choice of a row all report
 * through `onDismiss`, and the menu disappears when `isOpen` turns false.
 */
import { Pressable, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { TouchArea } from '@/app/components/buttons/TouchArea'
import { Layer, useLayerBackButton } from '@/app/components/layers'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '../core/theme'

type GlyphMenuItem = { label: string; glyph?: GlyphName; isChosen?: boolean; onPress: () => void }

type GlyphMenuProps = {
  isOpen: boolean
  /** Where the menu opens, as `useDropdownMenu` gives it. */
  anchor?: { top: number; right: number }
  /**
   * Labels serve as React keys, so no two rows of a menu may share one.
   */
  items: readonly GlyphMenuItem[]
  onDismiss: () => void
}

export const MENU_MIN_WIDTH = 220

/** A menu whose rows begin with a symbol. */
export function GlyphMenu({ isOpen, anchor, items, onDismiss }: GlyphMenuProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  // Being open is not enough: without an anchor there is no place to draw the menu, and nothing is
  // shown.
  const isShown = isOpen && anchor !== undefined
  // This stands above the early return because hooks must run on every render. A hidden menu
  // passes no handler.
  useLayerBackButton('menu', isShown ? onDismiss : undefined)
  if (!isShown) return null

  return (
    <Layer kind="menu">
      <Pressable style={StyleSheet.absoluteFill} onPress={onDismiss} tabIndex={-1} aria-hidden />
      <View role="menu" tabIndex={-1} style={[styles.menu, anchor]}>
        {items.map(({ label, glyph, isChosen, onPress }) => (
          <TouchArea
            key={label}
            role="menuitem"
            aria-checked={isChosen}
            style={[styles.item, isChosen && styles.chosen]}
            onPress={() => {
              // Closing comes first, so if the action sets the same open state, the action has the
              // last word.
              onDismiss()
              onPress()
            }}
          >
            <View style={styles.glyph}>{glyph && <Glyph name={glyph} size={20} color={theme.colors.onSurface} />}</View>
            <Text variant="bodyLarge">{label}</Text>
          </TouchArea>
        ))}
      </View>
    </Layer>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    menu: {
      position: 'absolute',
      minWidth: MENU_MIN_WIDTH,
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
  })
