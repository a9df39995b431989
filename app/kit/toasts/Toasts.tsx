/*
 * Draws the toast store's messages as a column of panels. The store lives outside React, so a
 * message shown from anywhere redraws whatever reads the list through the hook here. The column
 * keeps clear of insets and keyboard, and each panel takes its colours, glyph and role from the
 * kind of its message.
 */
import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { useKeyboardInset } from '../keyboard/useKeyboardInset'
import { type Toast, toasts } from './toastStore'

/**
 * React compares snapshots by identity. The store sets a new array for each change, which is what
 * makes a new message appear.
 */
export const useShownToasts = () => useSyncExternalStore(toasts.subscribe, toasts.current, toasts.current)

type ToastsProps = {
  /** A sheet has its buttons at the foot of the window. */
  isAtTop?: boolean
}

/** The short messages at the foot of the window. A touch goes through them to what lies beneath. */
export function Toasts({ isAtTop = false }: ToastsProps) {
  const { top } = useSafeAreaInsets()
  const { keyboardInset, bottomInset } = useKeyboardInset()
  const room = {
    paddingTop: Math.max(top, styleTokens.spacing.md) + styleTokens.spacing.sm,
    paddingBottom: keyboardInset + bottomInset + styleTokens.spacing.sm,
  }
  // The store adds at the end, so the newest message is the lowest in either position. A text
  // shown again has a new id and is mounted as a new panel.
  return (
    <View style={[styles.window, room, isAtTop && styles.atTop]}>
      {useShownToasts().map(toast => (
        <ToastPanel key={toast.id} {...toast} />
      ))}
    </View>
  )
}

/**
 * A screen reader may interrupt itself for an "alert", but lets a "status" wait its turn.
 */
function ToastPanel({ text, kind, style }: Toast) {
  const look = getLook(useAppTheme(), kind)
  return (
    <View role={kind === 'default' ? 'status' : 'alert'} style={[styles.toast, look.toast, style]}>
      <Glyph name={look.glyph} size={24} color={look.text.color} />
      <Text variant="bodyLarge" style={[styles.text, look.text]}>
        {text}
      </Text>
    </View>
  )
}

/**
 * Whatever isn't "default" looks like an error, and a kind added later would too.
 */
const getLook = ({ colors }: AppTheme, kind: Toast['kind']) =>
  kind === 'default'
    ? ({
        glyph: 'information-outline',
        toast: { backgroundColor: colors.inverseSurface },
        text: { color: colors.inverseOnSurface },
      } as const)
    : ({
        glyph: 'alert-circle-outline',
        toast: { backgroundColor: colors.error },
        text: { color: colors.onError },
      } as const)

/**
 * `atTop` only overrides `justifyContent`, so it must follow `window` in the style list.
 */
const styles = StyleSheet.create({
  window: {
    flex: 1,
    justifyContent: 'flex-end',
    gap: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.sm,
    pointerEvents: 'none',
  },
  atTop: { justifyContent: 'flex-start' },
  toast: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    minHeight: 56,
    paddingVertical: styleTokens.spacing.normal,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.md,
    ...styleTokens.shadow[3],
  },
  text: { flex: 1 },
})
