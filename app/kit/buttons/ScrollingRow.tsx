import type { ReactNode } from 'react'
import { type Role, ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { showFocused } from './showFocused'

type ScrollingRowProps = {
  role: Role
  /** The buttons stand as far in as all else on a screen, and scroll out to its edges. */
  isWide?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Buttons side by side that may need more than the screen is wide. */
export function ScrollingRow({ role, isWide = false, style, children }: ScrollingRowProps) {
  return (
    <ScrollView
      {...showFocused}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.scroller, style]}
      contentContainerStyle={[styles.row, isWide && styles.margins]}
      role={role}
    >
      {children}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0 },
  row: { gap: styleTokens.spacing.sm },
  margins: { paddingHorizontal: styleTokens.spacing.md },
})
