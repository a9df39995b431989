/*
 * Draws a dimmed window with the sheet's panel standing at its foot. The window is padded by the
 * top inset and the keyboard, so the panel's percentages count from the room between them. One
 * generated id goes both to the dialog's label and into the context, where the header picks it up
 * for its title.
 */
import { type ReactNode, useId } from 'react'
import { type ColorValue, type DimensionValue, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { useKeyboardInset } from '../keyboard/useKeyboardInset'
import { MovingView } from '../motion/MovingView'
import { useRising } from '../motion/motions'
import { SheetTitleId } from './SheetTitleId'

type SheetPanelProps = {
  children: ReactNode
  scrolls?: boolean
  height?: DimensionValue
  disableDynamicSizing?: boolean
  backgroundColor?: ColorValue
}

/**
 * The default of `height` reads `disableDynamicSizing`, which therefore has to stand before it. A
 * given height wins, an undefined one becomes 90% when dynamic sizing is off, and otherwise the
 * panel is as tall as its content, up to 96%.
 */
export function SheetPanel({
  children,
  scrolls = true,
  disableDynamicSizing = false,
  height = disableDynamicSizing ? '90%' : undefined,
  backgroundColor,
}: SheetPanelProps) {
  const titleId = useId()
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const { top } = useSafeAreaInsets()
  const { keyboardInset, bottomInset } = useKeyboardInset()
  // The larger of the two, not their sum. It has to come after `styles.content`.
  const padding = { paddingBottom: Math.max(styleTokens.spacing.md, bottomInset) }
  // Without a height the content keeps its own size and shrinks, or scrolls, only at the panel's
  // limit. With one it grows to fill the panel.
  const room = [styles.room, height !== undefined && styles.wholeHeight]

  return (
    <View style={[styles.window, { paddingTop: top, paddingBottom: keyboardInset }]}>
      <MovingView
        role="dialog"
        aria-modal
        aria-labelledby={titleId}
        tabIndex={-1}
        style={[styles.panel, { height }, backgroundColor !== undefined && { backgroundColor }, useRising()]}
      >
        <SheetTitleId value={titleId}>
          {scrolls ? (
            <ScrollView
              style={room}
              contentContainerStyle={[styles.content, padding]}
              keyboardShouldPersistTaps="handled"
              bounces={false}
            >
              {children}
            </ScrollView>
          ) : (
            <View style={[room, styles.content, padding]}>{children}</View>
          )}
        </SheetTitleId>
      </MovingView>
    </View>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    window: { flex: 1, justifyContent: 'flex-end', backgroundColor: colors.scrim + colorsOpacity[50] },
    panel: {
      maxHeight: '96%',
      backgroundColor: colors.surfaceContainerLow,
      borderTopLeftRadius: styleTokens.radius.lg,
      borderTopRightRadius: styleTokens.radius.lg,
      overflow: 'hidden',
    },
    room: { flexGrow: 0, flexShrink: 1 },
    // A list has no height of its own: it takes what the sheet leaves it.
    wholeHeight: { flexGrow: 1 },
    content: { padding: styleTokens.spacing.md },
  })
