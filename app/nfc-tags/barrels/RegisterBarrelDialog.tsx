/*
 * Collects a label number and a barrel type and passes them to the register sheet as one
 * registration. The form holds the typed text and the chosen type; each render turns them into a
 * registration, or into undefined while either is missing or wrong, which keeps the button
 * disabled.
 */
import { useState } from 'react'
import { BarrelTypeSelection } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { type BarrelType, barrelLabelNumber } from '@/domain/collection'
import { NfcNumberField, readLabelNumber } from '../lists/NfcNumberField'
import { NfcRegisterSheet, type RegisterController } from '../lists/NfcRegisterSheet'

export type BarrelRegistration = { labelNumber: number; barrelType: BarrelType }

type RegisterBarrelDialogProps = { controller: RegisterController<BarrelRegistration> }

/** Asks for the number and the type of a new barrel. */
export function RegisterBarrelDialog({ controller }: RegisterBarrelDialogProps) {
  // A new value of `opening` makes React mount a fresh form, with no number and no type left over.
  return <BarrelForm key={controller.opening} controller={controller} />
}

function BarrelForm({ controller }: RegisterBarrelDialogProps) {
  const [number, setNumber] = useState('')
  const [barrelType, setBarrelType] = useState<BarrelType>()
  // The text stays as typed and is only read here: ' 007 ' gives 7, while '2.5' gives an error.
  const labelNumber = readLabelNumber(number, barrelLabelNumber)
  return (
    <NfcRegisterSheet
      controller={controller}
      title={t('general.nfcTags.barrels.registerDialog.title')}
      registration={labelNumber.isOk() && barrelType ? { labelNumber: labelNumber.value, barrelType } : undefined}
    >
      <NfcNumberField label={t('general.nfcTags.labelNumberLabel')} value={number} onChange={setNumber} />
      <BarrelTypeSelection selectedType={barrelType} onSelect={setBarrelType} />
    </NfcRegisterSheet>
  )
}
