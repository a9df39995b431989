import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Glyph, type GlyphName, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type IconButtonProps = {
  glyph: GlyphName
  /** What a press does, for whoever can't see the symbol. */
  label: string
  size?: number
  color?: string
  disabled?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** A symbol without a frame. It can be hit a little beyond its edges. */
export function IconButton({ glyph, label, size = 24, color, disabled, onPress, style }: IconButtonProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea aria-label={label} disabled={disabled} onPress={onPress} style={[styles.button, style]}>
      <Glyph name={glyph} size={size} color={color ?? colors.onSurface} />
    </TouchArea>
  )
}

const styles = StyleSheet.create({
  button: { width: TOUCH_TARGET, height: TOUCH_TARGET, justifyContent: 'center', alignItems: 'center' },
})
