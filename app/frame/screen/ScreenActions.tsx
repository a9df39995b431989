import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { useKeyboardInset } from '@/app/kit/keyboard'

/** The buttons that stay at the bottom of a screen, above the keyboard. */
export function ScreenActions({ children }: { children: ReactNode }) {
  const { keyboardInset, bottomInset } = useKeyboardInset()
  return (
    <View style={[styles.actions, { paddingBottom: keyboardInset + bottomInset + styleTokens.spacing.md }]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  actions: { gap: styleTokens.spacing.normal, padding: styleTokens.spacing.md },
})
