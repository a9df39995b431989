/*
 * Shows a centred title and subtitle about the application being open elsewhere. It takes no
 * props, keeps no state and offers no button, so nothing on it leads further; whoever renders it
 * decides when it goes away.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'

/** Fills a tab of the browser while another one has the databases. */
export function OpenElsewhere() {
  const { colors } = useAppTheme()
  return (
    <View style={[styles.page, { backgroundColor: colors.surface }]}>
      <Text variant="headlineLarge" role="heading" style={styles.text}>
        {t('auth.openElsewhere.title')}
      </Text>
      <Text variant="bodyLarge" style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {t('auth.openElsewhere.subtitle')}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
  text: { textAlign: 'center' },
})
