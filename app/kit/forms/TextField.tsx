import { type ReactNode, type Ref, useId } from 'react'
import { StyleSheet, type TextInput as SystemTextInput, type TextInputProps, View } from 'react-native'
import { Text, TextInput } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'

type TextFieldProps = Pick<
  TextInputProps,
  | 'autoComplete'
  | 'enterKeyHint'
  | 'inputMode'
  | 'onBlur'
  | 'onChangeText'
  | 'onSubmitEditing'
  | 'secureTextEntry'
  | 'submitBehavior'
> & {
  ref?: Ref<SystemTextInput>
  label: string
  value: string
  /** Stands below the field, in a place that is always kept free: nothing moves when it shows. */
  error?: string
  /** Draws the field as wrong, also without a text. */
  isWrong?: boolean
  right?: ReactNode
}

export function TextField({ error, isWrong = Boolean(error), label, ...input }: TextFieldProps) {
  const { colors } = useAppTheme()
  const errorId = useId()
  return (
    <View>
      <TextInput
        {...input}
        mode="outlined"
        label={label}
        aria-label={label}
        aria-invalid={isWrong}
        aria-errormessage={error ? errorId : undefined}
        error={isWrong}
        autoCapitalize="none"
        autoCorrect={false}
        outlineStyle={styles.outline}
        style={{ backgroundColor: colors.surface }}
      />
      <Text variant="bodySmall" role="alert" nativeID={errorId} style={[styles.error, { color: colors.error }]}>
        {error}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  outline: { borderRadius: styleTokens.radius.sm },
  error: { minHeight: 20, paddingTop: styleTokens.spacing.xxs, paddingHorizontal: styleTokens.spacing.md },
})
