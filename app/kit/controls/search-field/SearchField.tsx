import { useState } from 'react'
import { type StyleProp, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native'
import { Glyph, useAppTheme } from '@/app/core/theme'
import { IconButton } from '../../buttons/IconButton'
import { getStyles } from './styles'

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
  const styles = getStyles(theme, isFocused)
  return (
    <View style={[styles.row, style]}>
      <Glyph name="magnify" size={24} color={theme.colors.onSurfaceVariant} />
      <TextInput
        {...input}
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
      {value !== '' && <IconButton glyph="close" label="Clear" onPress={() => onChange('')} />}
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
