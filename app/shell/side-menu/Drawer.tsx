/*
 * Lays a sliding panel over its children, on the right side of the window, with a dimmed backdrop.
 * The caller owns isOpen; swipes, a press on the backdrop and the back button merely ask for a
 * change through onOpen and onClose. useDrawerMotion supplies the animated values and the swipe
 * handlers.
 */
import type { ReactNode } from 'react'
import { Animated, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { useLayerBackButton } from '@/app/kit/layers'
import { CoverableArea } from '@/app/kit/layers/CoverableArea'
import { useDrawerMotion } from './useDrawerMotion'

type DrawerProps = {
  isOpen: boolean
  /**
   * Must lead to isOpen being true. After a swipe that changes the state, the motion hook only
   * makes this call, and the panel slides the rest of the way once isOpen changes. The same holds
   * for onClose.
   */
  onOpen: () => void
  onClose: () => void
  /**
   * The dialog's name for screen readers; it isn't drawn.
   */
  label: string
  /** Drawn only while some of it can be seen. */
  content: ReactNode
  children: ReactNode
}

const MAX_WIDTH = 340

/** Holds a menu behind the right edge of the screen. */
export function Drawer({ isOpen, onOpen, onClose, label, content, children }: DrawerProps) {
  const { colors } = useAppTheme()
  // On a window 360 wide this gives 309.6, so a strip of the page stays visible to press on. At
  // 400 the share would be 344, and the limit of 340 applies.
  const width = Math.min(MAX_WIDTH, 0.86 * useWindowDimensions().width)
  const { isDrawn, shown, translateX, swipeHandlers } = useDrawerMotion({ isOpen, width, onOpen, onClose })
  // Without a handler while closed, the back button isn't claimed by a drawer that nobody sees.
  useLayerBackButton('sheet', isOpen ? onClose : undefined)

  return (
    <View style={styles.window} {...swipeHandlers}>
      <CoverableArea isCovered={isOpen} style={styles.fill}>
        {children}
      </CoverableArea>
      {isDrawn && (
        <CoverableArea isCovered={!isOpen} takesFocus style={StyleSheet.absoluteFill}>
          <Animated.View style={[StyleSheet.absoluteFill, { opacity: shown }]}>
            <Pressable
              aria-hidden
              tabIndex={-1}
              onPress={onClose}
              style={[styles.fill, { backgroundColor: colors.scrim + colorsOpacity[50] }]}
            />
          </Animated.View>
          <Animated.View
            role="dialog"
            aria-modal
            aria-label={label}
            tabIndex={-1}
            style={[styles.drawer, { width, backgroundColor: colors.surface, transform: [{ translateX }] }]}
          >
            {content}
          </Animated.View>
        </CoverableArea>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // A phone's browser would make the page as wide as the menu behind its edge.
  window: { flex: 1, overflow: 'hidden' },
  fill: { flex: 1 },
  drawer: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: styleTokens.radius.lg,
    borderBottomLeftRadius: styleTokens.radius.lg,
    overflow: 'hidden',
  },
})
