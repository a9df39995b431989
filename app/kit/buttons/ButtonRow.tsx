/*
 * Lays out the buttons it is given in a row by cloning each with a shared flex style.
 */
import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { styleTokens } from '@/app/core/theme'

type Styled = ReactElement<{ style?: StyleProp<ViewStyle> }>

/** Sets buttons side by side, equally wide and as high as the highest. */
export function ButtonRow({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  // `toArray` drops null and false and gives keys, so a button left out by a condition takes no
  // space. Bare text is filtered out, having no style to extend.
  const buttons = Children.toArray(children).filter((child): child is Styled => isValidElement(child))
  return (
    <View style={[styles.row, style]}>
      {buttons.map(button => cloneElement(button, { style: [styles.button, button.props.style] }))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.normal },
  button: { flex: 1 },
})
