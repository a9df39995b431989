/*
 * Tells people that there is nothing here for their role and offers one way out: the back button,
 * which logs out instead of returning to an earlier screen. The texts, colours and measures are
 * read on each render, and the component keeps no state.
 */
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { logout } from '@/app/core/session/logout'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { BackButton } from '@/app/kit/buttons'
import { NoAccessImage } from '@/app/kit/pictures'

/**
 * The texts are looked up when the screen renders and not when the module loads, so t isn't called
 * before the screen is needed.
 */
const useNoRoleScreenCopy = () => ({
  backButtonLabel: t('auth.noRoleScreen.backButtonLabel'),
  titleLabel: t('auth.noRoleScreen.title'),
  subtitleLabel: t('auth.noRoleScreen.subtitle'),
})

/** For people whose role has no screens here. */
export function NoRoleScreen() {
  const copy = useNoRoleScreenCopy()
  const { colors } = useAppTheme()
  // The top inset is added to the page's own spacing, which keeps the back button clear of a
  // status bar or a notch.
  const insets = useSafeAreaInsets()
  // The notice's upper padding follows the window: at a height of 800 it is 0.15 × 800 = 120, less
  // the xxxxl spacing.
  const { height } = useWindowDimensions()
  return (
    <View
      role="main"
      style={[styles.page, { paddingTop: insets.top + styleTokens.spacing.lg, backgroundColor: colors.surface }]}
    >
      <BackButton label={copy.backButtonLabel} onBack={() => void logout()} />
      <View style={[styles.notice, { paddingTop: 0.15 * height - styleTokens.spacing.xxxxl }]}>
        <Image source={NoAccessImage} resizeMode="contain" style={styles.picture} aria-hidden />
        <Text variant="headlineLarge" role="heading" style={styles.text}>
          {copy.titleLabel}
        </Text>
        <Text variant="bodyLarge" style={[styles.text, { color: colors.onSurfaceVariant }]}>
          {copy.subtitleLabel}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: styleTokens.spacing.md },
  notice: { alignItems: 'center', gap: styleTokens.spacing.md },
  picture: { width: 136, height: 140 },
  text: { textAlign: 'center' },
})
