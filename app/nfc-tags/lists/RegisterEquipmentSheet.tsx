/*
 * Turns two typed numbers into a registration for a piece of equipment. The caller supplies the
 * texts, the check of the label number and the function that builds the registration, while the
 * form keeps what was typed and passes the sheet either a finished registration or undefined.
 */
import { type ComponentProps, useState } from 'react'
import { t } from '@/app/core/texts'
import { combine, type Result } from '@/domain/kernel'
import { NfcNumberField, readLabelNumber, readNumber } from './NfcNumberField'
import { NfcRegisterSheet, type RegisterController } from './NfcRegisterSheet'

type RegisterEquipmentSheetProps<Registration> = {
  controller: RegisterController<Registration>
  title: string
  toLabelNumber: (number: number) => Result<string>
  /** What is asked for beside the label number. */
  further: Pick<ComponentProps<typeof NfcNumberField>, 'label' | 'affix' | 'maxLength'>
  toRegistration: (labelNumber: number, further: number) => Registration
}

/** Asks for the two numbers that make a tumbler or a drying table. */
export function RegisterEquipmentSheet<Registration>(props: RegisterEquipmentSheetProps<Registration>) {
  // A new value of opening makes React mount a new form, so both fields start empty instead of
  // showing what was typed before.
  return <EquipmentForm key={props.controller.opening} {...props} />
}

function EquipmentForm<Registration>({
  controller,
  title,
  toLabelNumber,
  further,
  toRegistration,
}: RegisterEquipmentSheetProps<Registration>) {
  const [label, setLabel] = useState('')
  const [furtherText, setFurtherText] = useState('')
  // Worked out anew on each render. One unreadable number is enough to make the whole an error,
  // and unwrapOr then gives undefined.
  const registration = combine(readLabelNumber(label, toLabelNumber), readNumber(furtherText)).map(numbers =>
    toRegistration(...numbers),
  )
  return (
    <NfcRegisterSheet controller={controller} title={title} registration={registration.unwrapOr(undefined)}>
      <NfcNumberField label={t('general.nfcTags.labelNumberLabel')} value={label} onChange={setLabel} />
      <NfcNumberField {...further} value={furtherText} onChange={setFurtherText} />
    </NfcRegisterSheet>
  )
}
