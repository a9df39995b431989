/*
 * Fits the shared two-number sheet to tumblers by naming the second number a volume in litres and
 * checking the first with tumblerLabelNumber.
 */
import { t } from '@/app/core/texts'
import { tumblerLabelNumber } from '@/domain/processing'
import type { RegisterController } from '../lists/NfcRegisterSheet'
import { RegisterEquipmentSheet } from '../lists/RegisterEquipmentSheet'

/**
 * The label number is still the bare number; registerTumbler turns it into the label's text when
 * the tumbler is created.
 */
export type TumblerRegistration = { labelNumber: number; volumeInLitres: number }

export function RegisterTumblerDialog({ controller }: { controller: RegisterController<TumblerRegistration> }) {
  return (
    <RegisterEquipmentSheet
      controller={controller}
      title={t('general.nfcTags.tumblers.registerDialog.title')}
      toLabelNumber={tumblerLabelNumber}
      further={{
        label: t('general.nfcTags.tumblers.registerDialog.volumeLabel'),
        affix: t('general.nfcTags.tumblers.registerDialog.litresAffix'),
      }}
      toRegistration={(labelNumber, volumeInLitres) => ({ labelNumber, volumeInLitres })}
    />
  )
}
