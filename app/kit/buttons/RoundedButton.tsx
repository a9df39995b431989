/*
 * Draws a filled pill with a caption that stays in place while its action runs. A running action
 * blocks presses just as being disabled does, but only the latter changes the colours.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { disabledButton } from './disabledButton'
import { TouchArea } from './TouchArea'

type RoundedButtonProps = {
  label?: string
  isDisabled?: boolean
  /** The action runs: presses are ignored, the caption stays. */
  isLoading?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A pill as wide as its caption. */
export function RoundedButton({
  label,
  isDisabled = false,
  isLoading = false,
  onPress,
  style,
  textStyle,
}: RoundedButtonProps) {
  // `isLoading` is left out on purpose of the look: with it set and `isDisabled` false, the touch
  // area is disabled while fill and caption keep their normal colours.
  const styles = getStyles(useAppTheme(), isDisabled)
  return (
    <TouchArea
      aria-busy={isLoading}
      disabled={isDisabled || isLoading}
      onPress={onPress}
      style={[styles.button, style]}
    >
      <Text variant="titleLarge" style={[styles.buttonLabelStyle, textStyle]}>
        {label}
      </Text>
    </TouchArea>
  )
}

/**
 * `center` takes the pill out of a column's stretching, so its width follows from caption and
 * padding. The height is a minimum and can grow with larger text.
 */
export const getStyles = ({ colors }: AppTheme, isDisabled: boolean) =>
  StyleSheet.create({
    button: {
      alignSelf: 'center',
      minHeight: 56,
      justifyContent: 'center',
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.xl,
      borderRadius: styleTokens.radius.full,
      backgroundColor: isDisabled ? disabledButton.fill : colors.primaryContainer,
    },
    buttonLabelStyle: {
      fontSize: styleTokens.fontSize.button,
      textAlign: 'center',
      color: isDisabled ? disabledButton.caption : colors.onPrimaryContainer,
    },
  })
