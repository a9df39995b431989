import { useLayoutEffect, useState } from 'react'
import { useSelector } from 'react-redux'
import { selectUserId } from '@/app/core/store'
import { useEm } from '@/client'
import { type CarCounts, countBarrelsInCar } from './countBarrelsInCar'

type CarCountOptions = {
  triggerWhen: boolean
  /** Counts again when it is another value than before. */
  key?: unknown
}

/** How many barrels the signed-in person carries. A count that was overtaken by a newer one changes nothing. */
export const useBarrelsInCarCount = ({ triggerWhen, key }: CarCountOptions) => {
  const em = useEm()
  const userId = useSelector(selectUserId)
  const [counts, setCounts] = useState<CarCounts>({})
  const [loading, setLoading] = useState(false)

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for what has changed in the store
  useLayoutEffect(() => {
    if (!triggerWhen || !userId) return
    let isCurrent = true
    setLoading(true)
    void countBarrelsInCar(em, userId).then(counted => {
      if (!isCurrent) return
      setCounts(counted)
      setLoading(false)
    })
    return () => {
      isCurrent = false
      setLoading(false)
    }
  }, [em, userId, triggerWhen, key])

  const { emptyBarrelsCount = 0, dirtyBarrelsCount = 0, filledBarrelsCount = 0 } = counts
  return { ...counts, totalBarrelsCount: emptyBarrelsCount + dirtyBarrelsCount + filledBarrelsCount, loading }
}
