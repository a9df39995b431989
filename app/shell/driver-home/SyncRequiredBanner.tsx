import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { WarningIcon } from '@/app/kit/icons'
import { useDriverHomeCopy } from './useDriverHomeCopy'

export function SyncRequiredBanner() {
  const copy = useDriverHomeCopy()
  const { colors } = useAppTheme()
  return (
    <View role="status" style={[styles.banner, { backgroundColor: colors.outlineVariant }]}>
      <WarningIcon />
      <View style={styles.texts}>
        <Text style={[styles.text, styles.title]}>{copy.syncRequiredLabel}</Text>
        <Text style={styles.text}>{copy.visitFacilityLabel}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    padding: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.lg,
  },
  texts: { flex: 1 },
  text: { fontSize: 15, lineHeight: 22 },
  title: { fontWeight: '700' },
})
