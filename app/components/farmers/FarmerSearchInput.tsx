import type { ComponentProps } from 'react'
import { t } from '@/app/core/texts'
import { SearchField } from '@/app/kit/controls/SearchField'

type FarmerSearchInputProps = Omit<ComponentProps<typeof SearchField>, 'inputMode'>

/** Finds farmers by the beginning of a name. */
export function FarmerSearchInput(props: FarmerSearchInputProps) {
  return <SearchField placeholder={t('general.farmers.search.placeholder')} {...props} />
}
