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
  // Only keeps the place of the unit: it would vanish while the field is empty.
  right = unit === undefined ? undefined : <TextInput.Affix text={unit} textStyle={styles.unitPlace} />,
  isDense,
  style,
  ...input
}: TextFieldProps) {
  const { colors } = useAppTheme()
  const errorId = useId()
  return (
    <View style={style}>
      <View>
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
        {unit !== undefined && (
          <View pointerEvents="none" aria-hidden style={[styles.unit, label !== undefined && styles.unitBelowLabel]}>
            <Text variant="bodyLarge" style={{ color: colors.onSurfaceVariant }}>
              {unit}
            </Text>
          </View>
        )}
      </View>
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
  unitPlace: { opacity: 0 },
  unit: { position: 'absolute', top: 0, right: styleTokens.spacing.md, bottom: 0, justifyContent: 'center' },
  // The label's upper half stands above the border.
  unitBelowLabel: { paddingTop: 6 },
  error: { minHeight: 20, paddingTop: styleTokens.spacing.xxs, paddingHorizontal: styleTokens.spacing.md },
})
