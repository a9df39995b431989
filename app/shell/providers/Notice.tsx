/*
 * Draws a centred title and subtitle on the theme's surface colour, with a button below if the
 * caller gives an action. It holds no state: the caller owns the texts and the progress of the
 * action.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'

interface NoticeProps {
  title: string
  subtitle: string
  /**
   * While isRunning is true the button shows that it is loading and can't be pressed, so run isn't
   * started twice. The caller must set it back to false to allow another try.
   */
  action?: { label: string; isRunning: boolean; run: () => void }
}

/** Fills the window while the application can't work, before any screen. */
export function Notice({ title, subtitle, action }: NoticeProps) {
  const { colors } = useAppTheme()
  return (
    <View style={[styles.page, { backgroundColor: colors.surface }]}>
      <Text variant="headlineLarge" role="heading" style={styles.text}>
        {title}
      </Text>
      <Text variant="bodyLarge" style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {subtitle}
      </Text>
      {action && (
        <CustomButton
          label={action.label}
          isLoading={action.isRunning}
          isDisabled={action.isRunning}
          onPress={action.run}
          style={styles.button}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
  text: { textAlign: 'center' },
  button: { marginTop: styleTokens.spacing.md },
})
