import { useLoader } from '@/app/frame/queries'
import { FarmHarvestGrnCollection } from '@/domain/collection'
import type { FarmerId } from '@/domain/registry'

type HarvestsCountOptions = { farmerId: FarmerId; runWhen?: boolean }

/** How many collected harvests nobody has signed for. Nothing while it is not known. */
export const useNoGRNHarvestsCount = ({ farmerId, runWhen }: HarvestsCountOptions) => {
  const load = useLoader<number | undefined>(
    { runWhen },
    {
      name: 'useNoGRNHarvestsCount',
      initial: undefined,
      key: [farmerId],
      read: () => FarmHarvestGrnCollection.loadUnsignedBy(farmerId).map(harvests => harvests.length),
    },
  )
  return { ...load, count: load.error ? undefined : load.result }
}
