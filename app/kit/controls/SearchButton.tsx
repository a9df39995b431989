/*
 * Shows a magnifier and a label in a rounded field, but takes no text: the whole of it is one
 * button.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'

type SearchButtonProps = { label: string; onPress?: () => void; style?: StyleProp<ViewStyle> }

/** Looks like a search field, and leads to the real one. */
export function SearchButton({ label, onPress, style }: SearchButtonProps) {
  const { colors } = useAppTheme()
  // The caller's style comes last and can replace the ground as well as the layout.
  return (
    <TouchArea onPress={onPress} style={[styles.button, { backgroundColor: colors.surfaceContainerHigh }, style]}>
      <Glyph name="magnify" size={24} color={colors.onSurfaceVariant} />
      <Text variant="bodyLarge" style={[styles.label, { color: colors.onSurfaceVariant }]}>
        {label}
      </Text>
    </TouchArea>
  )
}

/**
 * The label may shrink, so a long one wraps beside the magnifier and doesn't run out of the
 * button.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    minHeight: 56,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.xl,
  },
  label: { flexShrink: 1 },
})
