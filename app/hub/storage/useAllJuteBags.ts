import type { JuteBagListItem } from '@/app/components/jute-bags'
import { type Load, type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useJuteBagItemsLoader } from './useJuteBagItemsLoader'

type JuteBagItems = readonly JuteBagListItem[]

/** More than any screen shows at once. */
const FIRST_ROWS = 30

/** Every jute bag of the facility, wherever it is by now. The first rows of thousands show before the others are read. */
export const useAllJuteBags = ({
  key,
  ...options
}: LoaderOptions & { key: readonly unknown[] }): Load<JuteBagItems> => {
  const loadItems = useJuteBagItemsLoader()
  const work = { name: 'useAllJuteBags', initial: [] as JuteBagItems }
  const first = useLoader(options, { ...work, key: [], read: () => loadItems({ $limit: FIRST_ROWS }) })
  const isTried = first.hasAnswer || first.error !== undefined
  const all = useLoader({ ...options, runWhen: options.runWhen && isTried }, { ...work, key, read: () => loadItems() })
  return all.hasAnswer ? all : { ...all, result: first.result }
}
