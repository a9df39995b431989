import { useRef } from 'react'
import { Image, ScrollView, StyleSheet, type TextInput, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { RoundedButton } from '@/app/kit/buttons'
import { PasswordInput, TextField } from '@/app/kit/forms'
import { useKeyboardHeight } from '@/app/kit/keyboard'
import { Spinner } from '@/app/kit/motion/Spinner'
import { LogoImage } from '@/app/kit/pictures'
import { useBackPress } from '@/app/platform/useBackPress'
import { useSigninForm, useSigninScreenCopy } from './useSigninForm'

type SigninScreenProps = {
  /** Leads back to the session that the device still holds: without a network nobody can sign in again. */
  onBack?: () => void
}

export function SigninScreen({ onBack }: SigninScreenProps) {
  const copy = useSigninScreenCopy()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  const passwordRef = useRef<TextInput>(null)
  const { form, submit, isDisabled, isSigningIn, isRefused } = useSigninForm()
  const passwordField = form.field('password')

  // Two sessions must not be opened at the same time.
  useBackPress(isSigningIn ? undefined : onBack)

  return (
    <ScrollView
      role="main"
      style={{ backgroundColor: colors.surface }}
      contentContainerStyle={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom + keyboardHeight }]}
      keyboardShouldPersistTaps="handled"
    >
      <Image source={LogoImage} resizeMode="cover" style={styles.logo} alt="Tapro" />
      <View style={styles.form}>
        <TextField
          {...form.field('email')}
          label={copy.emailLabel}
          isWrong={isRefused || Boolean(form.errors.email)}
          inputMode="email"
          autoComplete="email"
          enterKeyHint="next"
          submitBehavior="submit"
          onSubmitEditing={() => passwordRef.current?.focus()}
        />
        <PasswordInput
          {...passwordField}
          ref={passwordRef}
          label={copy.passwordLabel}
          error={isRefused ? copy.signinErrorLabel : passwordField.error}
          autoComplete="current-password"
          enterKeyHint="go"
          onSubmitEditing={submit}
        />
        <View style={styles.action}>
          <RoundedButton
            label={copy.ctaLabel}
            isDisabled={isDisabled}
            isLoading={isSigningIn}
            onPress={submit}
            style={styles.button}
          />
          {isSigningIn && <Spinner size={28} style={styles.spinner} />}
        </View>
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', alignItems: 'center' },
  logo: { width: '95%', height: '31%', minHeight: 160 },
  form: { width: '100%', maxWidth: 480, gap: styleTokens.spacing.sm, padding: styleTokens.spacing.lg },
  action: { justifyContent: 'center', marginTop: styleTokens.spacing.normal },
  button: { alignSelf: 'stretch' },
  spinner: { position: 'absolute', right: styleTokens.spacing.md },
})
