/*
 * Draws a banner row with a warning icon next to two lines of text, the first of them bold. The
 * wording comes from a small hook that is exported on its own, so other code can show the same two
 * texts without the banner.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { WarningIcon } from '@/app/kit/icons'

export function SyncRequiredBanner() {
  const copy = useSyncRequiredCopy()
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

/**
 * The lookups run at each call and not once at import, so the labels aren't frozen at whatever
 * texts were in place when the module loaded.
 */
export const useSyncRequiredCopy = () => ({
  syncRequiredLabel: t('general.homeScreen.syncRequiredLabel'),
  visitFacilityLabel: t('general.homeScreen.syncRequiredVisitFacilityLabel'),
})

/**
 * The icon keeps its own width and the texts take the rest of the row through flex 1, so a long
 * label wraps beside the icon.
 */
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
