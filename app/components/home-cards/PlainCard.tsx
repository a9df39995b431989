import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type PlainCardProps = { children: ReactNode; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** A picture and its words in one row. */
export function PlainCard({ children, onPress, style }: PlainCardProps) {
  const { colors } = useAppTheme()
  const look = [styles.card, { backgroundColor: colors.surfaceContainer }, style]
  if (!onPress) return <View style={look}>{children}</View>
  return (
    <TouchArea onPress={onPress} style={look}>
      {children}
    </TouchArea>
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
