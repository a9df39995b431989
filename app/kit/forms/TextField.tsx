import { type ReactNode, type Ref, useId } from 'react'
import {
  type StyleProp,
  StyleSheet,
  type TextInput as SystemTextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native'
import { Text, TextInput } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'

type TextFieldProps = Pick<
  TextInputProps,
  | 'autoCapitalize'
  | 'autoComplete'
  | 'autoFocus'
  | 'editable'
  | 'enterKeyHint'
  /** "numeric" and "decimal" bring the number pads. */
  | 'inputMode'
  | 'maxLength'
  | 'multiline'
  | 'onBlur'
  | 'onChangeText'
  | 'onFocus'
  | 'onSubmitEditing'
  | 'placeholder'
  | 'secureTextEntry'
  | 'submitBehavior'
> & {
  ref?: Ref<SystemTextInput>
  /** Stands in the border. A field without one is named by its placeholder, or by `aria-label`. */
  label?: string
  'aria-label'?: string
  value: string
  /** Stands below the field. An empty text keeps its place free, so that nothing moves when one shows. */
  error?: string
  /** Draws the field as wrong, also without a text. */
  isWrong?: boolean
  /** Stands behind the value: "kg", "%". */
  unit?: string
  right?: ReactNode
  isDense?: boolean
  style?: StyleProp<ViewStyle>
}

export function TextField({
  error,
  isWrong = Boolean(error),
  label,
  placeholder,
  'aria-label': name = label ?? placeholder,
  multiline = false,
  unit,
  right = unit === undefined ? undefined : <TextInput.Affix text={unit} />,
  isDense,
  style,
  ...input
}: TextFieldProps) {
  const { colors } = useAppTheme()
  const errorId = useId()
  return (
    <View style={style}>
      <TextInput
        autoCapitalize={multiline ? 'sentences' : 'none'}
        {...input}
        mode="outlined"
        label={label}
        placeholder={placeholder}
        aria-label={name}
        aria-invalid={isWrong}
        aria-errormessage={error ? errorId : undefined}
        error={isWrong}
        multiline={multiline}
        right={right}
        dense={isDense}
        autoCorrect={multiline}
        outlineStyle={styles.outline}
        contentStyle={multiline && [styles.severalLines, label !== undefined && styles.belowLabel]}
        style={{ backgroundColor: colors.surface, textAlign: unit === undefined ? undefined : 'right' }}
      />
      {error !== undefined && (
        <Text variant="bodySmall" role="alert" nativeID={errorId} style={[styles.error, { color: colors.error }]}>
          {error}
        </Text>
      )}
    </View>
  )
}

/** The content padding of text fields with several lines. */
export const multilineInputContent = { paddingTop: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.md }

const styles = StyleSheet.create({
  outline: { borderRadius: styleTokens.radius.sm },
  severalLines: { ...multilineInputContent, minHeight: 104 },
  // A long text scrolls, and must not run through the label.
  belowLabel: { marginTop: styleTokens.spacing.md, paddingTop: 0, minHeight: 104 - styleTokens.spacing.md },
  error: { minHeight: 20, paddingTop: styleTokens.spacing.xxs, paddingHorizontal: styleTokens.spacing.md },
})
