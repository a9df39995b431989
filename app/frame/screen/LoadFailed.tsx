/*
 * Turns a failed load into an alert with a retry button, in one of two shapes: a centred page with
 * an icon and, if known, a reason, or a single line beside content that is still shown. Both retry
 * through the `load` function they are handed. No state is kept here, so the alert goes when the
 * caller stops drawing it.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import type { Load } from '@/app/frame/queries'
import { CustomButton, RoundedButton } from '@/app/kit/buttons'
import { findReason } from '../refusals'

type LoadFailedProps = {
  /**
   * Asks for just the error and the way to load again, so that a `Pager` fits here as well as a
   * `Load`.
   */
  load: Pick<Load<unknown>, 'error' | 'load'>
  /** What could not be loaded. */
  label?: string
  /** A line above or below what is there all the same. */
  isCompact?: boolean
}

/** Says that something could not be loaded, and loads it again. It stands where the answer would be. */
export function LoadFailed({ load, label = t('common.failedToLoadLabel'), isCompact = false }: LoadFailedProps) {
  const { colors } = useAppTheme()
  // May be empty: there may be no error, or one that `findReason` has no words for. The page then
  // shows the label alone.
  const reason = load.error && findReason(load.error)
  if (isCompact) {
    return (
      <View role="alert" style={[styles.line, { backgroundColor: colors.errorContainer }]}>
        <Text variant="bodyMedium" style={[styles.lineText, { color: colors.onErrorContainer }]}>
          {label}
        </Text>
        <RoundedButton label={t('general.screenGuard.retryCta')} onPress={load.load} />
      </View>
    )
  }
  return (
    <View role="alert" style={styles.page}>
      <Glyph name="alert-circle" size={48} color={colors.error} />
      <Text variant="titleLarge" style={styles.text}>
        {label}
      </Text>
      {reason && (
        <Text variant="bodyMedium" style={[styles.text, { color: colors.onSurfaceVariant }]}>
          {reason}
        </Text>
      )}
      <CustomButton label={t('general.screenGuard.retryCta')} onPress={load.load} style={styles.button} />
    </View>
  )
}

/**
 * The auto margin centres the page in the room its parent leaves. In the compact line the text
 * takes the free width, so a long label wraps and the button keeps its place.
 */
const styles = StyleSheet.create({
  page: { margin: 'auto', alignItems: 'center', gap: styleTokens.spacing.normal, padding: styleTokens.spacing.lg },
  text: { textAlign: 'center' },
  button: { alignSelf: 'stretch', minWidth: 200, marginTop: styleTokens.spacing.sm },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    marginHorizontal: styleTokens.spacing.md,
    padding: styleTokens.spacing.normal,
    borderRadius: styleTokens.radius.md,
  },
  lineText: { flex: 1 },
})
