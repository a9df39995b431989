import { useSdkQuery } from '@/app/frame/queries'
import { Grn } from '@/domain/collection'
import type { FarmerId } from '@/domain/registry'

/** The goods received note that a farmer signed last. */
export const useGrn = (farmerId: FarmerId, runWhen = true) => {
  const load = useSdkQuery(Grn, {
    query: { farmerId, $orderBy: ['signedAt.datetime DESC'], $limit: 1 },
    key: [farmerId],
    runWhen,
  })
  return { ...load, grn: load.result[0] }
}
