import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons'
import type { StyleProp, TextStyle } from 'react-native'

export type GlyphName = keyof typeof MaterialCommunityIcons.glyphMap

type GlyphProps = { name: GlyphName; size: number; color: string; style?: StyleProp<TextStyle> }

/** A symbol of the icon set. It has no name of its own: what it stands on says what a press does. */
export function Glyph({ name, size, color, style }: GlyphProps) {
  return (
    <MaterialCommunityIcons
      name={name}
      size={size}
      color={color}
      style={[{ lineHeight: size }, style]}
      allowFontScaling={false}
      selectable={false}
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    />
  )
}
