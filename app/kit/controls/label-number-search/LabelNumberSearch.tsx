import { type StyleProp, TextInput, View, type ViewStyle } from 'react-native'
import { Glyph, useAppTheme } from '@/app/core/theme'
import { IconButton } from '../../buttons/IconButton'
import { getStyles } from './styles'

type LabelNumberSearchProps = {
  value: string
  onChange: (value: string) => void
  placeholder?: string
  /** The sheet itself makes room for the keyboard, so the field is the same there. */
  inBottomSheet?: boolean
  style?: StyleProp<ViewStyle>
}

/** Finds by the number on the label. Whoever holds the value decides what counts as a number. */
export function LabelNumberSearch({ value, onChange, placeholder, style }: LabelNumberSearchProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  return (
    <View style={[styles.row, style]}>
      <Glyph name="magnify" size={24} color={theme.colors.onSurfaceVariant} />
      <TextInput
        aria-label={placeholder}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={theme.colors.onSurfaceVariant}
        keyboardType="number-pad"
        style={styles.field}
      />
      {value !== '' && <IconButton glyph="close" label="Clear" onPress={() => onChange('')} />}
    </View>
  )
}
