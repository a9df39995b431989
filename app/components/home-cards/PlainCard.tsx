/*
 * Lays out its children in a rounded row on the theme's container colour. Whatever isn't
 * `children` or `style`, that is the press handler and the spoken label, goes on to the touch area
 * untouched.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'

type PlainCardProps = {
  'aria-label'?: string
  children: ReactNode
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** A picture and its words in one row. */
export function PlainCard({ children, style, ...touch }: PlainCardProps) {
  const { colors } = useAppTheme()
  // The caller's `style` stands last, so it can override the background and the spacing.
  return (
    <OptionalTouchArea {...touch} style={[styles.card, { backgroundColor: colors.surfaceContainer }, style]}>
      {children}
    </OptionalTouchArea>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    paddingVertical: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.lg,
  },
})
