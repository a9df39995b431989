import { StyleSheet } from 'react-native'
import { Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type FloatingButtonProps = {
  glyph: GlyphName
  /** What a press does, for whoever can't see the symbol. */
  label: string
  onPress: () => void
}

const SIZE = 56

/** Floats over the corner of a list, near the thumb. */
export function FloatingButton({ glyph, label, onPress }: FloatingButtonProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea aria-label={label} onPress={onPress} style={[styles.button, { backgroundColor: colors.primary }]}>
      <Glyph name={glyph} size={24} color={colors.onPrimary} />
    </TouchArea>
  )
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: styleTokens.spacing.md,
    bottom: styleTokens.spacing.md,
    width: SIZE,
    height: SIZE,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: styleTokens.radius.lg,
    ...styleTokens.shadow[3],
  },
})
