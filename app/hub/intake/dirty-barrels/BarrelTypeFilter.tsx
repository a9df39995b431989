/*
 * Offers one chip for each given barrel type and one for all of them, and leaves the selection to
 * the caller.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { BarrelsGroupByVolume, getGroupByType } from '@/app/components/barrels'
import { FilterChips } from '@/app/kit/buttons'
import { SmallBarrelIcon, StandartBarrelIcon } from '@/app/kit/icons'
import type { BarrelType } from '@/domain/collection'

type BarrelTypeFilterProps = {
  /** In the order of the chips. */
  types: readonly BarrelType[]
  /**
   * Every barrel type needs a label, even when `types` offers fewer.
   */
  labels: Record<BarrelType, string>
  allLabel: string
  /** Nothing stands for all. */
  selected?: BarrelType
  onSelect: (type: BarrelType | undefined) => void
  style?: StyleProp<ViewStyle>
}

const iconOf = (type: BarrelType) =>
  getGroupByType(type) === BarrelsGroupByVolume.Small ? SmallBarrelIcon : StandartBarrelIcon

export function BarrelTypeFilter({ types, labels, allLabel, ...choice }: BarrelTypeFilterProps) {
  // The chip for all comes first and has no value, which matches a `selected` of undefined.
  // `choice` passes the selection, its handler and the style through.
  const ofTypes = types.map(value => ({ value, label: labels[value], Icon: iconOf(value) }))
  return <FilterChips chips={[{ label: allLabel }, ...ofTypes]} isWide {...choice} />
}
