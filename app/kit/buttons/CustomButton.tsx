/*
 * Draws a wide, filled button that shows either its caption or a spinner. Colours are settled in
 * `getStyles` from the theme, the variant and the disabled state, while presses go through the
 * shared touch area. The caller's styles come last in both style lists and so win.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { disabledButton } from './disabledButton'
import { TouchArea } from './TouchArea'

type Variant = 'primary' | 'secondary'

type CustomButtonProps = {
  /**
   * May hold a line break to set the caption in two lines. It is read out as one: "Sign\nout"
   * becomes "Sign out". The name is also set while the spinner replaces the caption.
   */
  label?: string
  variant?: Variant
  isDisabled?: boolean
  /** Shows that the action runs. It doesn't stop presses: `isDisabled` does. */
  isLoading?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** The main action of a screen or sheet. */
export function CustomButton({
  label,
  variant = 'primary',
  isDisabled = false,
  isLoading = false,
  onPress,
  style,
  textStyle,
}: CustomButtonProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme, isDisabled, variant)
  return (
    <TouchArea
      aria-label={label?.replace('\n', ' ')}
      aria-busy={isLoading}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.button, style]}
    >
      {isLoading ? (
        <ActivityIndicator color={isDisabled ? disabledButton.caption : theme.colors.onPrimary} />
      ) : (
        <Text variant="titleLarge" style={[styles.buttonLabelStyle, textStyle]}>
          {label}
        </Text>
      )}
    </TouchArea>
  )
}

/**
 * Being disabled outweighs the variant. Otherwise the variant's name is itself the key of the
 * theme colour, so a new variant needs a colour of that name. The caption takes `onPrimary` for
 * either variant.
 */
export const getStyles = ({ colors }: AppTheme, isDisabled: boolean, variant: Variant) =>
  StyleSheet.create({
    button: {
      minHeight: 56,
      justifyContent: 'center',
      alignItems: 'center',
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.normal,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: isDisabled ? disabledButton.fill : colors[variant],
    },
    buttonLabelStyle: {
      fontSize: styleTokens.fontSize.button,
      lineHeight: 26,
      textAlign: 'center',
      color: isDisabled ? disabledButton.caption : colors.onPrimary,
    },
  })
