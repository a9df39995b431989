/*
 * Draws the chips that narrow the offsite list to one kind of place, and words those kinds for
 * other components too. The choice is kept by the parent, which passes it in and hears of a new
 * one through `onSelect`.
 */
import { t } from '@/app/core/texts'
import { FilterChips } from '@/app/kit/buttons'
import { BARREL_LOCATION_TYPE_FARMER } from '@/domain/collection'
import { OFFSITE_LOCATION_TYPE_ORDER, type OffsiteLocationType } from './findOffsiteBarrels'

type BarrelLocationTypeFilterProps = {
  /** Nothing stands for all. */
  selected?: OffsiteLocationType
  onSelect: (type: OffsiteLocationType | undefined) => void
}

export const locationTypeLabel = (type: OffsiteLocationType): string =>
  t(type === BARREL_LOCATION_TYPE_FARMER ? 'general.barrelsOffSite.atFarmer' : 'general.barrelsOffSite.inTransit')

export function BarrelLocationTypeFilter(props: BarrelLocationTypeFilterProps) {
  const types = OFFSITE_LOCATION_TYPE_ORDER.map(value => ({ label: locationTypeLabel(value), value }))
  // The first chip has a label but no `value`, in line with the `undefined` that stands for all.
  return <FilterChips chips={[{ label: t('general.barrelsOffSite.allFilter') }, ...types]} isWide {...props} />
}
