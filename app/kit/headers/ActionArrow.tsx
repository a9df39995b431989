import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'

type ActionArrowProps = { color?: string; style?: StyleProp<ViewStyle> }

/** Shows in the corner of a card that a press leads somewhere. The card takes the press. */
export function ActionArrow({ color = colors.facilityNeutral[10], style }: ActionArrowProps) {
  const theme = useAppTheme()
  return (
    <View style={[styles.marker, { borderColor: theme.colors.outlineVariant }, style]}>
      <Glyph name="arrow-right" size={20} color={color} />
    </View>
  )
}

const styles = StyleSheet.create({
  marker: {
    position: 'absolute',
    top: styleTokens.spacing.sm,
    right: styleTokens.spacing.sm,
    padding: styleTokens.spacing.xs,
    borderWidth: 1,
    borderRadius: styleTokens.radius.full,
    pointerEvents: 'none',
  },
})
