/*
 * Draws one pressable row with a symbol and a label. What a press does is left entirely to the
 * caller.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { colorsOpacity, Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'

/**
 * `opensScreen` only adds the chevron at the end; the navigation itself belongs in `onPress`.
 */
type SettingsRowProps = { glyph: GlyphName; label: string; opensScreen?: boolean; onPress: () => void }

export function SettingsRow({ glyph, label, opensScreen = false, onPress }: SettingsRowProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea
      onPress={onPress}
      style={styles.row}
      pressedStyle={{ backgroundColor: colors.onSurface + colorsOpacity[10] }}
    >
      <Glyph name={glyph} size={24} color={colors.onSurfaceVariant} />
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      {opensScreen && <Glyph name="chevron-right" size={24} color={colors.onSurfaceVariant} />}
    </TouchArea>
  )
}

/**
 * The label takes all the free width, which pushes the chevron to the far edge. The height is a
 * minimum, so a long label can make the row grow.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.md,
    paddingHorizontal: styleTokens.spacing.md,
  },
  label: { flex: 1 },
})
