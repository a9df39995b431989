/*
 * Draws a small label in the error colours; whoever mounts it decides when it shows.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'

export function DebugBanner() {
  const { colors } = useAppTheme()
  return (
    <Text variant="labelSmall" style={[styles.banner, { color: colors.onError, backgroundColor: colors.error }]}>
      Debug Mode activated
    </Text>
  )
}

/**
 * At most 30% wide, to leave room for its neighbours.
 */
const styles = StyleSheet.create({ banner: { flexShrink: 1, maxWidth: '30%', paddingHorizontal: 4 } })
