import { useState } from 'react'
import { t } from '@/app/core/texts'
import { combine } from '@/domain/kernel'
import { tumblerLabelNumber } from '@/domain/processing'
import { NfcNumberField, readLabelNumber, readNumber } from '../lists/NfcNumberField'
import { NfcRegisterSheet, type RegisterController } from '../lists/NfcRegisterSheet'

export type TumblerRegistration = { labelNumber: number; volumeInLitres: number }

type RegisterTumblerDialogProps = { controller: RegisterController<TumblerRegistration> }

/** Asks for the number and the volume of a new tumbler. */
export function RegisterTumblerDialog({ controller }: RegisterTumblerDialogProps) {
  return <TumblerForm key={controller.opening} controller={controller} />
}

function TumblerForm({ controller }: RegisterTumblerDialogProps) {
  const [number, setNumber] = useState('')
  const [volume, setVolume] = useState('')
  const registration = combine(readLabelNumber(number, tumblerLabelNumber), readNumber(volume)).map(
    ([labelNumber, volumeInLitres]): TumblerRegistration => ({ labelNumber, volumeInLitres }),
  )
  return (
    <NfcRegisterSheet
      controller={controller}
      title={t('general.nfcTags.tumblers.registerDialog.title')}
      registration={registration.unwrapOr(undefined)}
    >
      <NfcNumberField label={t('general.nfcTags.labelNumberLabel')} value={number} onChange={setNumber} />
      <NfcNumberField
        label={t('general.nfcTags.tumblers.registerDialog.volumeLabel')}
        affix={t('general.nfcTags.tumblers.registerDialog.litresAffix')}
        value={volume}
        onChange={setVolume}
      />
    </NfcRegisterSheet>
  )
}
