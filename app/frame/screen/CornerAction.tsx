/*
 * Draws a bar with one pressable button, an icon beside its label, at the trailing edge. Colours
 * come from the theme and the lower padding from the safe area. It keeps no state: a press goes
 * straight to the caller's `onPress`.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

type CornerActionProps = { icon: ReactNode; label: string; onPress: () => void }

/** What a list leads to, below it and near the thumb. */
export function CornerAction({ icon, label, onPress }: CornerActionProps) {
  const { colors } = useAppTheme()
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={[styles.bar, { paddingBottom: bottom, backgroundColor: colors.surfaceContainer }]}>
      <TouchArea onPress={onPress} style={[styles.button, { backgroundColor: colors.primaryContainer }]}>
        {icon}
        <Text variant="titleMedium" style={{ color: colors.onPrimaryContainer }}>
          {label}
        </Text>
      </TouchArea>
    </View>
  )
}

/**
 * The bar's minimum height includes its padding. With no bottom inset the 56 high button is
 * centred in 80, with 12 above and below; with an inset of 34 they need 90, so the bar grows.
 */
const styles = StyleSheet.create({
  bar: { minHeight: 80, alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: styleTokens.spacing.md },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: 56,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.lg,
  },
})
