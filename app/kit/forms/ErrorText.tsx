/*
 * Draws an error text in the theme's error colour and announces it as an alert.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'

type ErrorTextProps = { error?: string; variant?: 'bodyLarge' | 'titleMedium' }

/** Why something was refused. Without an error it takes no room. */
export function ErrorText({ error, variant = 'bodyLarge' }: ErrorTextProps) {
  const { colors } = useAppTheme()
  // An empty text counts as no error too. The theme hook stays above this return, to run at every
  // drawing.
  if (!error) return null
  return (
    <Text variant={variant} role="alert" style={[styles.error, { color: colors.error }]}>
      {error}
    </Text>
  )
}

const styles = StyleSheet.create({ error: { textAlign: 'center' } })
