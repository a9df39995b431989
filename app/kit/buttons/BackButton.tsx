/*
 * Draws an outlined pill with an arrow and an optional caption, and hands its press to the caller.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type BackButtonProps = { label?: string; onBack?: () => void; style?: StyleProp<ViewStyle> }

/**
 * Without `onBack` the button is still drawn and looks enabled, but a press does nothing.
 */
export function BackButton({ label, onBack, style }: BackButtonProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  return (
    <TouchArea onPress={onBack} style={[styles.button, style]}>
      <Glyph name="arrow-left" size={20} color={theme.colors.onSurface} />
      <Text variant="labelLarge">{label}</Text>
    </TouchArea>
  )
}

/**
 * `flex-start` keeps the pill as narrow as its content, where a column would stretch it. The
 * caller's style comes later and can override this.
 */
export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    button: {
      alignSelf: 'flex-start',
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      paddingHorizontal: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.full,
    },
  })
