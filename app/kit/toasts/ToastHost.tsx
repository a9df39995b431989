import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { useKeyboardInset } from '../keyboard/useKeyboardInset'
import { Layer } from '../layers'
import { type Toast, toasts } from './toastStore'

/** Draws the short messages above everything else. A touch goes through them to the button beneath. */
export function ToastHost() {
  const shown = useSyncExternalStore(toasts.subscribe, toasts.current, toasts.current)
  const { keyboardInset, bottomInset } = useKeyboardInset()
  if (shown.length === 0) return null
  return (
    <Layer kind="toast" isModal={false}>
      <View style={[styles.window, { paddingBottom: keyboardInset + bottomInset + styleTokens.spacing.sm }]}>
        {shown.map(toast => (
          <ToastPanel key={toast.id} {...toast} />
        ))}
      </View>
    </Layer>
  )
}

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

const styles = StyleSheet.create({
  window: {
    flex: 1,
    justifyContent: 'flex-end',
    gap: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.sm,
    pointerEvents: 'none',
  },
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
