import type { JuteBagListItem } from '@/app/components/jute-bags'
import { usePager } from '@/app/frame/queries'
import { useEm } from '@/client'
import { JuteBag } from '@/domain/processing'
import { type JuteBagPlace, juteBagsIn } from './juteBagPlace'
import { useJuteBagItemsLoader } from './useJuteBagItemsLoader'

type PagedJuteBagsOptions = { search: string; place?: JuteBagPlace; runWhen: boolean; writes: number }

/** Every jute bag of the facility, wherever it is by now, page by page. */
export const usePagedJuteBags = ({ search, place, ...options }: PagedJuteBagsOptions) => {
  const em = useEm()
  const loadItems = useJuteBagItemsLoader()
  // Without a search, too: then the store goes through the labels in their order, and not through all bags.
  const query = { ...(place && juteBagsIn[place]), '%labelNumber': search }
  return usePager<JuteBagListItem & { id: string }>({
    ...options,
    name: 'usePagedJuteBags',
    key: [search, place],
    pageSize: 30,
    count: () => em.count(JuteBag, query),
    read: ({ offset, limit }) =>
      loadItems({ ...query, $offset: offset, $limit: limit }).map(items =>
        items.map(item => ({ ...item, id: item.juteBagId })),
      ),
  })
}
