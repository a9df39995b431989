import { t } from '@/app/core/texts'
import {
  type DryingTable,
  JUTE_BAG_STATUS_DISCARDED,
  JUTE_BAG_STATUS_SHIPPED,
  JUTE_BAGS_STORAGE_TYPE_COCOON,
  JUTE_BAGS_STORAGE_TYPE_PALLET,
  type JuteBag,
  type JuteBagsStorage,
  type JuteBagsStorageType,
} from '@/domain/processing'

const GRAMS_PER_KG = 1_000
const GRAMS_PER_TON = 1_000_000

/** Where a jute bag is, as far as it is known. */
export type JuteBagLocation =
  | { type: 'storage'; storage: Pick<JuteBagsStorage, 'storageType' | 'labelNumber'> }
  | { type: 'drying-table'; dryingTable: Pick<DryingTable, 'labelNumber'> }
  | { type: 'unknown' }

const weightAmount = (grams: number) => (grams / GRAMS_PER_KG).toFixed(2)
const weightValue = (grams: number) => t('general.juteBags.weightValue', { weight: weightAmount(grams) })
const tonsAmount = (grams: number) => (grams / GRAMS_PER_TON).toFixed(2)
const tonsValue = (grams: number) => t('general.juteBags.tonsValue', { weight: tonsAmount(grams) })

const storageLabel = ({ storageType, labelNumber: label }: Pick<JuteBagsStorage, 'storageType' | 'labelNumber'>) => {
  if (storageType === JUTE_BAGS_STORAGE_TYPE_COCOON) return t('general.juteBags.cocoonLabel', { label })
  if (storageType === JUTE_BAGS_STORAGE_TYPE_PALLET) return t('general.juteBags.palletLabel', { label })
  return label
}

const locationLabel = (location: JuteBagLocation) => {
  if (location.type === 'storage') return storageLabel(location.storage)
  if (location.type === 'drying-table') {
    return t('general.juteBags.tableLabel', { label: location.dryingTable.labelNumber })
  }
  return t('general.juteBags.unknownLocationLabel')
}

/** A bag that was shipped or thrown away is nowhere here: its status stands in place of where it is. */
const placeLabel = ({ status }: Pick<JuteBag, 'status'>, whereLabel: string) => {
  if (status === JUTE_BAG_STATUS_SHIPPED) return t('general.juteBags.shippedLabel')
  if (status === JUTE_BAG_STATUS_DISCARDED) return t('general.juteBags.discardedLabel')
  return whereLabel
}

/** How weights and the places of jute bags are written on every screen. */
export const useJuteBagLabels = () => ({
  weightValue,
  weightAmount,
  tonsValue,
  tonsAmount,
  weightOrTonsValue: (grams: number) => (grams >= GRAMS_PER_TON ? tonsValue(grams) : weightValue(grams)),
  /** A capacity: whole tons. */
  tonsLimitValue: (grams: number) => t('general.juteBags.tonsValue', { weight: Math.round(grams / GRAMS_PER_TON) }),
  storageLabel,
  storageTypeLabel: (type: JuteBagsStorageType) => t(`general.juteBags.storageType.${type}`),
  locationLabel,
  placeLabel,
  greenhouseLabel: t('general.juteBags.greenhouseLabel'),
  discardedLabel: t('general.juteBags.discardedLabel'),
  shippedLabel: t('general.juteBags.shippedLabel'),
  unknownLocationLabel: t('general.juteBags.unknownLocationLabel'),
})

/** Lets a long label number break after its hyphens. */
export const wrappableLabelNumber = (labelNumber: string): string => labelNumber.replaceAll('-', '-\u200B')
