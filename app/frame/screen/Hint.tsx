import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'

/** Stands where a list would be, when there is nothing to list. */
export function Hint({ text }: { text: string }) {
  const { colors } = useAppTheme()
  return (
    <Text variant="titleMedium" style={[styles.hint, { color: colors.onSurfaceVariant }]}>
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  hint: { margin: 'auto', padding: styleTokens.spacing.lg, textAlign: 'center' },
})
