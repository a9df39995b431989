import type { ComponentProps } from 'react'
import { SearchField } from '@/app/kit/controls/SearchField'

/** Finds farmers by a part of their name. */
export function FarmerSearchInput(props: Omit<ComponentProps<typeof SearchField>, 'inputMode'>) {
  return <SearchField {...props} inputMode="search" />
}
