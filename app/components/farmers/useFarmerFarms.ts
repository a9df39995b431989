/*
 * Loads a farmer's active farms as a plain array, keyed by the farmer's id.
 */
import { ownAnswer, useLoader } from '@/app/frame/queries'
import { okAsync } from '@/domain/kernel'
import type { Farm, Farmer } from '@/domain/registry'

type FarmerFarmsOptions = { farmer?: Farmer; runWhen?: boolean }

/** The active farms of a farmer. Nothing until they are there. */
export const useFarmerFarms = ({ farmer, runWhen = true }: FarmerFarmsOptions) => {
  const load = useLoader<readonly Farm[] | undefined>(
    { runWhen: runWhen && farmer !== undefined },
    {
      name: 'useFarmerFarms',
      initial: undefined,
      key: [farmer?.id],
      // Without a farmer the `?.` skips the whole chain, `map` included, and the answer is a
      // successful `undefined` rather than an error.
      read: () => farmer?.getActiveFarms().map(farms => farms.exportArray()) ?? okAsync(undefined),
    },
  )
  return ownAnswer(load, undefined)
}
