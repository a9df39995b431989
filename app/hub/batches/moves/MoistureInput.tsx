/*
 * Pairs a decimal text field for moisture with the function that reads its text. The owner keeps
 * the raw text as state, so a half-typed number stays as it is, and parses it when the number is
 * needed.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import { TextField } from '@/app/kit/forms'
import { MOISTURE_RANGE, parseMetric } from '../metrics/parseMetric'

/** In percent. */
export const parseMoisture = (text: string): number | undefined => parseMetric(text, MOISTURE_RANGE)

type MoistureInputProps = { value: string; onChange: (text: string) => void; style?: StyleProp<ViewStyle> }

/** Takes what is typed as it is: `parseMoisture` reads it. */
export function MoistureInput({ value, onChange, style }: MoistureInputProps) {
  return (
    <TextField
      inputMode="decimal"
      placeholder={t('hub.batchProgress.moistureTitle')}
      unit={t('hub.batchProgress.percentLabel')}
      value={value}
      onChangeText={onChange}
      style={style}
    />
  )
}
