import { useSdkCount } from '@/app/frame/queries'
import { FARM_HARVEST_STATUS_COLLECTED, FarmHarvest } from '@/domain/collection'
import type { FarmerId } from '@/domain/registry'

type HarvestsCountOptions = { farmerId: FarmerId; runWhen?: boolean }

/** How many collected harvests nobody has signed for. Nothing while it is not known. */
export const useNoGRNHarvestsCount = ({ farmerId, runWhen }: HarvestsCountOptions) => {
  const load = useSdkCount(FarmHarvest, {
    query: { farmerId, grnId: undefined, status: FARM_HARVEST_STATUS_COLLECTED },
    key: [farmerId],
    runWhen,
  })
  return { ...load, count: load.error ? undefined : load.result }
}
