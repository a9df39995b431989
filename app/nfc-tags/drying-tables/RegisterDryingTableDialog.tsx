import { useState } from 'react'
import { t } from '@/app/core/texts'
import { combine } from '@/domain/kernel'
import { dryingTableLabelNumber } from '@/domain/processing'
import { NfcNumberField, readLabelNumber, readNumber } from '../lists/NfcNumberField'
import { NfcRegisterSheet, type RegisterController } from '../lists/NfcRegisterSheet'

export type DryingTableRegistration = { labelNumber: number; greenhouseNumber: number }

type RegisterDryingTableDialogProps = { controller: RegisterController<DryingTableRegistration> }

/** Asks for the number of a new drying table, and in which greenhouse it stands. */
export function RegisterDryingTableDialog({ controller }: RegisterDryingTableDialogProps) {
  return <DryingTableForm key={controller.opening} controller={controller} />
}

function DryingTableForm({ controller }: RegisterDryingTableDialogProps) {
  const [number, setNumber] = useState('')
  const [greenhouse, setGreenhouse] = useState('')
  const registration = combine(readLabelNumber(number, dryingTableLabelNumber), readNumber(greenhouse)).map(
    ([labelNumber, greenhouseNumber]): DryingTableRegistration => ({ labelNumber, greenhouseNumber }),
  )
  return (
    <NfcRegisterSheet
      controller={controller}
      title={t('general.nfcTags.dryingTables.registerDialog.title')}
      registration={registration.unwrapOr(undefined)}
    >
      <NfcNumberField label={t('general.nfcTags.labelNumberLabel')} value={number} onChange={setNumber} />
      <NfcNumberField
        label={t('general.nfcTags.dryingTables.registerDialog.greenhouseLabel')}
        maxLength={1}
        value={greenhouse}
        onChange={setGreenhouse}
      />
    </NfcRegisterSheet>
  )
}
