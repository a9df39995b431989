import type { JuteBagListItem } from '@/app/components/jute-bags'
import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useJuteBagItemsLoader } from './useJuteBagItemsLoader'

/** Every jute bag of the facility, wherever it is by now. */
export const useAllJuteBags = ({ key, ...options }: LoaderOptions & { key: readonly unknown[] }) => {
  const loadItems = useJuteBagItemsLoader()
  return useLoader<readonly JuteBagListItem[]>(options, {
    name: 'useAllJuteBags',
    initial: [],
    key,
    read: () => loadItems(),
  })
}
