import { usePager } from '@/app/frame/queries'
import type { Barrel } from '@/domain/collection'
import type { EntityQuery } from '@/domain/kernel'
import type { AcceptBarrel } from './barrelQueries'
import { useSdkBarrels } from './useSdkBarrels'

const BARRELS_CHUNK_SIZE = 50

/** Which barrels a list shows. Another object is another list, so it must outlive a drawing. */
export type BarrelsRequest = {
  query: EntityQuery<Barrel>
  /** Leaves out the barrels that it refuses. */
  accept?: AcceptBarrel
}

/** Barrels by their label, page by page. Nothing is read without a request; what was read stays. */
export const usePagedBarrels = (request: BarrelsRequest | undefined, search = '') => {
  const { countBarrels, findAcceptableBarrels } = useSdkBarrels()
  // Without a search, too: then the store goes through the labels in their order, and not through all barrels.
  const query = { ...request?.query, '%labelNumber': search }
  return usePager<Barrel>({
    name: 'usePagedBarrels',
    runWhen: request !== undefined,
    list: request,
    key: [search],
    pageSize: BARRELS_CHUNK_SIZE,
    count: () => countBarrels(query),
    read: page => findAcceptableBarrels(query, request?.accept, page),
  })
}
