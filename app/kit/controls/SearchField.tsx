import { useRef, useState } from 'react'
import { type StyleProp, StyleSheet, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { IconButton } from '../buttons/IconButton'

type SearchFieldProps = Pick<TextInputProps, 'autoFocus' | 'inputMode'> & {
  value: string
  onChange: (value: string) => void
  placeholder?: string
  style?: StyleProp<ViewStyle>
}

/** Finds by a name. What counts as a match is decided by whoever holds the value. */
export function SearchField({ value, onChange, placeholder, style, ...input }: SearchFieldProps) {
  const theme = useAppTheme()
  const [isFocused, setIsFocused] = useState(false)
  const inputRef = useRef<TextInput>(null)
  const clear = () => {
    onChange('')
    // The button goes, and whoever pressed it types something else.
    inputRef.current?.focus()
  }
  const styles = getStyles(theme, isFocused)
  return (
    <View style={[styles.row, style]}>
      <Glyph name="magnify" size={24} color={theme.colors.onSurfaceVariant} />
      <TextInput
        {...input}
        ref={inputRef}
        aria-label={placeholder}
        value={value}
        onChangeText={onChange}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        placeholder={placeholder}
        placeholderTextColor={theme.colors.onSurfaceVariant}
        autoCorrect={false}
        enterKeyHint="search"
        style={styles.field}
      />
      {value !== '' && <IconButton glyph="close" label="Clear" onPress={clear} />}
    </View>
  )
}

type LabelNumberSearchProps = Omit<SearchFieldProps, 'inputMode'> & {
  /** The sheet itself makes room for the keyboard, so the field is the same there. */
  inBottomSheet?: boolean
}

/** Finds by the number on a label. */
export function LabelNumberSearch({ inBottomSheet: _, ...field }: LabelNumberSearchProps) {
  return <SearchField {...field} inputMode="numeric" />
}

export const getStyles = ({ colors }: AppTheme, isFocused: boolean) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      paddingLeft: styleTokens.spacing.md,
      paddingRight: styleTokens.spacing.xs,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: colors.surfaceContainerHigh,
      // The whole pill shows the focus, in place of the browser's square around the text.
      outlineWidth: isFocused ? 2 : 0,
      outlineStyle: 'solid',
      outlineColor: colors.primary,
    },
    field: {
      flex: 1,
      minWidth: 0,
      alignSelf: 'stretch',
      paddingHorizontal: styleTokens.spacing.normal,
      fontSize: 16,
      lineHeight: 24,
      fontWeight: '400',
      color: colors.onSurface,
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
  })
