/*
 * Lays out the form for a new password: the current one, the new one and its repetition, with a
 * button below. Values, checks and the request live in useChangePasswordForm; this component binds
 * the fields to it by name and moves the focus from one field to the next. The last field's
 * keyboard action and the button both call the same submit.
 */
import { useNavigation } from '@react-navigation/native'
import { useRef } from 'react'
import { ScrollView, StyleSheet, type TextInput, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { PasswordInput } from '@/app/kit/forms'
import { NavHeader } from '@/app/kit/headers/NavHeader'
import { useKeyboardInset } from '@/app/kit/keyboard'
import { useChangePasswordCopy, useChangePasswordForm } from './useChangePasswordForm'

export function ChangePasswordScreen() {
  const copy = useChangePasswordCopy()
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  // Keeps at least spacing.md above the header on devices whose top inset is smaller or 0.
  const paddingTop = Math.max(top, styleTokens.spacing.md)
  const navigation = useNavigation()
  // Both insets become bottom padding of the whole screen, which shrinks the ScrollView instead of
  // letting the keyboard lie over it.
  const { keyboardInset, bottomInset } = useKeyboardInset()
  // submit checks isDisabled itself. The button's disabled state alone would not hold back the
  // keyboard's "go" key, which calls submit directly.
  const { form, submit, isPending, isDisabled } = useChangePasswordForm()
  // Targets for the "next" key of the field before. Those fields use submitBehavior="submit",
  // which fires the event without blurring, so the keyboard needn't close while the focus moves
  // on.
  const newRef = useRef<TextInput>(null)
  const confirmRef = useRef<TextInput>(null)

  return (
    <View
      role="main"
      // The system scrolls a field into what is left above the keyboard.
      style={[
        styles.screen,
        { paddingTop, paddingBottom: keyboardInset + bottomInset, backgroundColor: colors.background },
      ]}
    >
      <NavHeader title={copy.titleLabel} onBack={navigation.goBack} />
      <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
        <Text variant="bodyLarge" style={styles.hint}>
          {copy.hintLabel}
        </Text>
        <PasswordInput
          {...form.field('currentPassword')}
          label={copy.currentPasswordLabel}
          autoComplete="current-password"
          enterKeyHint="next"
          submitBehavior="submit"
          onSubmitEditing={() => newRef.current?.focus()}
        />
        <PasswordInput
          {...form.field('newPassword')}
          ref={newRef}
          label={copy.newPasswordLabel}
          autoComplete="new-password"
          enterKeyHint="next"
          submitBehavior="submit"
          onSubmitEditing={() => confirmRef.current?.focus()}
        />
        <PasswordInput
          {...form.field('confirmPassword')}
          ref={confirmRef}
          label={copy.confirmPasswordLabel}
          autoComplete="new-password"
          enterKeyHint="go"
          onSubmitEditing={submit}
        />
        <CustomButton
          label={copy.ctaLabel}
          isLoading={isPending}
          isDisabled={isDisabled}
          onPress={submit}
          style={styles.button}
        />
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  form: {
    flexGrow: 1,
    gap: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.md,
    paddingBottom: styleTokens.spacing.lg,
  },
  hint: { paddingBottom: styleTokens.spacing.normal },
  button: { marginTop: styleTokens.spacing.normal },
})
