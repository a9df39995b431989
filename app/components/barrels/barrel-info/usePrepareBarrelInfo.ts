/*
 * Turns the fields of a barrel and its origin into the texts of the info rows. The functions are
 * pure apart from looking up texts, and the hook merely bundles them.
 */
import { t } from '@/app/core/texts'
import { fullNameOf } from '@/app/frame/queries/facilityUser'
import type { FacilityUser } from '@/client'
import type { Barrel } from '@/domain/collection'
import type { Farmer } from '@/domain/registry'
import { capitalizeFirstLetter, transformDashedText } from './readableText'

/**
 * A location status of "awaiting-checkin" after the contents "filled" gives "Filled, Awaiting
 * checkin". A missing part is dropped together with its comma.
 */
const prepareStatusInfo = ({ contentsStatus, locationStatus }: Barrel): string =>
  [contentsStatus, locationStatus && transformDashedText(locationStatus)]
    .filter(Boolean)
    .map(capitalizeFirstLetter)
    .join(', ')

const prepareLocationInfo = ({ location, pickedUpAt }: Barrel, pickedUpBy?: FacilityUser): string => {
  // An unknown person becomes an empty name, which leaves out the "delivered by" part below.
  const name = capitalizeFirstLetter(fullNameOf(pickedUpBy) ?? '')
  const place = capitalizeFirstLetter(t(`common.${location.type}`))
  const by = name ? t('general.barrelInfo.deliveredBy', { name }) : ''
  const at = pickedUpAt
    ? t('general.barrelInfo.pickedUpAt', { date: pickedUpAt.toFormat('LLLL d'), time: pickedUpAt.toFormat('H:mm') })
    : ''
  // Nothing is put between the parts, so the translated texts have to bring their own space or
  // punctuation at the start.
  return place + by + at
}

const prepareFarmerInfo = (farmer?: Farmer): string | undefined => farmer?.name?.getFullName()

const prepareHarvestQualityInfo = (status: string, notes?: string): string =>
  [status, notes ?? ''].filter(Boolean).map(capitalizeFirstLetter).join(', ')

/** The texts of a barrel's rows. */
export const usePrepareBarrelInfo = () => ({
  prepareStatusInfo,
  prepareLocationInfo,
  prepareFarmerInfo,
  prepareHarvestQualityInfo,
})
