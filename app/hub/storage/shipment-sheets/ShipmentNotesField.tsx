/*
 * The multi-line notes input shared by the edit and the confirm sheet, so both cap typing at
 * SHIPMENT_NOTES_MAX_LENGTH; it holds no state, and trimming is left to the callers.
 */
import { TextField } from '@/app/kit/forms'
import { SHIPMENT_NOTES_MAX_LENGTH } from '@/domain/processing'

type ShipmentNotesFieldProps = {
  autoFocus?: boolean
  placeholder: string
  value: string
  onChange: (typed: string) => void
}

export function ShipmentNotesField({ autoFocus, placeholder, value, onChange }: ShipmentNotesFieldProps) {
  return (
    <TextField
      autoFocus={autoFocus}
      multiline
      placeholder={placeholder}
      maxLength={SHIPMENT_NOTES_MAX_LENGTH}
      value={value}
      onChangeText={onChange}
    />
  )
}
