import { useSelector } from 'react-redux'
import { selectUserId } from '@/app/core/store'
import { useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { okAsync, ResultAsync } from '@/domain/kernel'
import { type CarCounts, countBarrelsInCar } from './countBarrelsInCar'

type CarCountOptions = {
  triggerWhen: boolean
  /** Counts again when one of these is another value than before. */
  key?: readonly unknown[]
}

/** How many barrels the signed-in person carries. */
export const useBarrelsInCarCount = ({ triggerWhen, key = [] }: CarCountOptions) => {
  const em = useEm()
  const userId = useSelector(selectUserId)
  const { result, loading, hasAnswer } = useLoader<CarCounts>(
    { runWhen: triggerWhen },
    {
      name: 'useBarrelsInCarCount',
      initial: {},
      key: [userId, ...key],
      read: () => (userId ? ResultAsync.fromSafePromise(countBarrelsInCar(em, userId)) : okAsync({})),
    },
  )
  const { emptyBarrelsCount, dirtyBarrelsCount, filledBarrelsCount } = result
  const isComplete =
    emptyBarrelsCount !== undefined && dirtyBarrelsCount !== undefined && filledBarrelsCount !== undefined
  return {
    ...result,
    /** Missing unless all of them could be counted. */
    totalBarrelsCount: isComplete ? emptyBarrelsCount + dirtyBarrelsCount + filledBarrelsCount : undefined,
    loading,
    hasAnswer,
  }
}
