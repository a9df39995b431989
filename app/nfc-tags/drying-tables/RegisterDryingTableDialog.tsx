/*
 * Sets up the general equipment sheet for drying tables, with a label number checked by
 * `dryingTableLabelNumber` and the greenhouse as the further number.
 */
import { t } from '@/app/core/texts'
import { dryingTableLabelNumber } from '@/domain/processing'
import type { RegisterController } from '../lists/NfcRegisterSheet'
import { RegisterEquipmentSheet } from '../lists/RegisterEquipmentSheet'

export type DryingTableRegistration = { labelNumber: number; greenhouseNumber: number }

/**
 * `toRegistration` gets two plain numbers, label first and greenhouse second; a type check would
 * not notice if they were swapped.
 */
export function RegisterDryingTableDialog({ controller }: { controller: RegisterController<DryingTableRegistration> }) {
  return (
    <RegisterEquipmentSheet
      controller={controller}
      title={t('general.nfcTags.dryingTables.registerDialog.title')}
      toLabelNumber={dryingTableLabelNumber}
      further={{ label: t('general.nfcTags.dryingTables.registerDialog.greenhouseLabel'), maxLength: 1 }}
      toRegistration={(labelNumber, greenhouseNumber) => ({ labelNumber, greenhouseNumber })}
    />
  )
}
