/*
 * Draws an outlined pill with a caption and, if given, a symbol before it.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

/**
 * Unlike in the back button, caption and action are required here, and only the symbol may be left
 * out.
 */
type PillButtonProps = { label: string; glyph?: GlyphName; onPress: () => void; style?: StyleProp<ViewStyle> }

/** An action beside what it acts on. */
export function PillButton({ label, glyph, onPress, style }: PillButtonProps) {
  const theme = useAppTheme()
  return (
    <TouchArea onPress={onPress} style={[getStyles(theme).pill, style]}>
      {glyph && <Glyph name={glyph} size={20} color={theme.colors.onSurface} />}
      <Text variant="labelLarge">{label}</Text>
    </TouchArea>
  )
}

/**
 * Nothing here limits the width, so a column stretches the pill unless the caller's style says
 * otherwise. The content is centred for that case.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    pill: {
      flexDirection: 'row',
      justifyContent: 'center',
      alignItems: 'center',
      gap: styleTokens.spacing.xs,
      minHeight: TOUCH_TARGET,
      paddingHorizontal: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.full,
    },
  })
