import { StyleSheet, View } from 'react-native'
import { type AppTheme, Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from './TouchArea'

type RoundIconButtonProps = {
  glyph: GlyphName
  /** What a press does, for whoever can't see the symbol. */
  label: string
  /** Of a button that shows and hides something. */
  isOn?: boolean
  onPress: () => void
}

const SIZE = 40

/** A symbol in a ring. It can be hit a little beyond its edges. */
export function RoundIconButton({ glyph, label, isOn, onPress }: RoundIconButtonProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme, isOn)
  return (
    <TouchArea aria-label={label} aria-expanded={isOn} onPress={onPress} style={styles.touchArea}>
      <View style={styles.ring}>
        <Glyph name={glyph} size={24} color={isOn ? theme.colors.onPrimaryContainer : theme.colors.onSurface} />
      </View>
    </TouchArea>
  )
}

const getStyles = ({ colors }: AppTheme, isOn = false) =>
  StyleSheet.create({
    touchArea: { width: TOUCH_TARGET, height: TOUCH_TARGET, justifyContent: 'center', alignItems: 'center' },
    ring: {
      width: SIZE,
      height: SIZE,
      justifyContent: 'center',
      alignItems: 'center',
      borderWidth: 1,
      borderColor: isOn ? colors.primary : colors.outline,
      borderRadius: styleTokens.radius.full,
      backgroundColor: isOn ? colors.primaryContainer : undefined,
    },
  })
