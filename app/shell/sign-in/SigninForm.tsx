/*
 * Draws the sign-in page and checks what is typed, but leaves the signing in to its caller. Values
 * and errors live in useForm; submit hands complete credentials to onSubmit, and the caller
 * answers through isSigningIn and isRefused. The button and the password field's "go" key share
 * that one submit.
 */
import { useRef } from 'react'
import { Image, ScrollView, StyleSheet, type TextInput, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { PASSWORD_MIN_LENGTH } from '@/app/core/config'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { RoundedButton } from '@/app/kit/buttons'
import { checkPassword, type FieldError, MISSING, PasswordInput, TextField, useForm } from '@/app/kit/forms'
import { useKeyboardInset } from '@/app/kit/keyboard/useKeyboardInset'
import { Spinner } from '@/app/kit/motion/Spinner'
import { LogoImage } from '@/app/kit/pictures'

export type Credentials = { email: string; password: string }

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

const checkEmail = (email: string): FieldError | undefined => {
  // An empty field is told apart from a malformed one, which would otherwise get the message about
  // a wrong address.
  if (email === '') return MISSING
  return EMAIL.test(email) ? undefined : t('auth.signin.emailError')
}

export const useSigninScreenCopy = () => ({
  emailLabel: t('auth.signin.email'),
  passwordLabel: t('auth.signin.password'),
  ctaLabel: t('auth.signin.cta'),
  signinErrorLabel: t('auth.signin.signinError'),
})

type SigninFormProps = {
  /** What the fields hold at first. */
  initial?: Credentials
  /** Why somebody who did not log out has to log in again. */
  notice?: string
  /**
   * Blocks further submits and shows the spinner while the caller is at work.
   */
  isSigningIn: boolean
  /**
   * Marks both fields as wrong but puts the message only at the password, where it replaces the
   * field's own error. It doesn't disable the button, so the same credentials can be sent again.
   */
  isRefused?: boolean
  onSubmit: (credentials: Credentials) => void
}

/** Needs nothing of the application behind it: a first visitor types while that is still on its way. */
export function SigninForm({ initial, notice, isSigningIn, isRefused = false, onSubmit }: SigninFormProps) {
  const copy = useSigninScreenCopy()
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  // The keyboard's inset becomes a margin that shortens the ScrollView itself, while the bottom
  // inset is padding inside the scrolled content.
  const { keyboardInset, bottomInset } = useKeyboardInset()
  const passwordRef = useRef<TextInput>(null)
  const form = useForm({ initial, checks: { email: checkEmail, password: checkPassword } })
  const { values, errors } = form
  // Kept in a variable because its error is read once more below, as the fallback when the sign-in
  // wasn't refused.
  const passwordField = form.field('password')

  // Looks only at whether there is enough to send: an address that isn't empty and a password of
  // the minimum length. Whether the address is well formed shows up in errors.
  const isComplete = values.email !== '' && values.password.length >= PASSWORD_MIN_LENGTH
  const hasErrors = errors.email !== undefined || errors.password !== undefined
  // Any one reason is enough. An address with a reported error keeps the button disabled even
  // beside a password that is long enough.
  const isDisabled = isSigningIn || !isComplete || hasErrors
  const submit = () => {
    // Checks isDisabled again because the "go" key gets here without the button. form.submit may
    // also yield nothing, and then onSubmit isn't called.
    const credentials = isDisabled ? undefined : form.submit()
    if (credentials) onSubmit(credentials)
  }

  return (
    <ScrollView
      role="main"
      // The system scrolls a field into what is left above the keyboard.
      style={{ marginBottom: keyboardInset, backgroundColor: colors.surface }}
      contentContainerStyle={[styles.page, { paddingTop: top, paddingBottom: bottomInset }]}
      keyboardShouldPersistTaps="handled"
    >
      <Image source={LogoImage} resizeMode="cover" style={styles.logo} alt="Tapro" />
      <View style={styles.form}>
        {notice && (
          <Text variant="bodyLarge" role="status" style={styles.notice}>
            {notice}
          </Text>
        )}
        <TextField
          {...form.field('email')}
          label={copy.emailLabel}
          isWrong={isRefused || Boolean(errors.email)}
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

/**
 * The spinner is positioned absolutely, so it lies over the right end of the button and the button
 * keeps its width when signing in starts.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', alignItems: 'center' },
  logo: { width: '95%', height: '31%', minHeight: 160 },
  form: { width: '100%', maxWidth: 480, gap: styleTokens.spacing.sm, padding: styleTokens.spacing.lg },
  notice: { textAlign: 'center', marginBottom: styleTokens.spacing.sm },
  action: { justifyContent: 'center', marginTop: styleTokens.spacing.normal },
  button: { alignSelf: 'stretch' },
  spinner: { position: 'absolute', right: styleTokens.spacing.md },
})
