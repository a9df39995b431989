import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { TextField } from '@/app/kit/forms'
import { positiveInteger, type Result } from '@/domain/kernel'

type NfcNumberFieldProps = {
  label: string
  value: string
  affix?: string
  maxLength?: number
  onChange: (text: string) => void
}

export function NfcNumberField({ label, affix, onChange, ...field }: NfcNumberFieldProps) {
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <TextField {...field} aria-label={label} inputMode="numeric" unit={affix} onChangeText={onChange} />
    </View>
  )
}

/** The whole number above 0 that was typed, if it is one. */
export const readNumber = (text: string): Result<number> => positiveInteger(text.trim())

/** The same for a number that must have room on a label. */
export const readLabelNumber = (text: string, toLabelNumber: (number: number) => Result<string>): Result<number> =>
  readNumber(text).andThen(number => toLabelNumber(number).map(() => number))

const styles = StyleSheet.create({
  field: { gap: styleTokens.spacing.sm },
  label: { fontSize: 18, lineHeight: 26 },
})
