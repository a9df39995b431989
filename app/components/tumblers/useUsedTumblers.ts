import { useDatetime } from '@/app/frame/dates'
import { useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { type CDateTime, type EntityManager, ResultAsync } from '@/domain/kernel'
import { Batch, newBatchLabelNumber, type Tumbler, type TumblerId } from '@/domain/processing'

type UsedTumblersOptions = {
  /** The same list makes no new check. */
  tumblers?: readonly Tumbler[]
  /** Checks again when one of these is another value than before. */
  key?: readonly unknown[]
}

const NO_TUMBLERS: readonly Tumbler[] = []
const NONE: ReadonlySet<TumblerId> = new Set()

/** One batch a day at most begins in a tumbler, so that of today is known by its label. */
const isUsedOn = async (em: EntityManager, tumbler: Tumbler, day: CDateTime): Promise<boolean> => {
  const begun = await newBatchLabelNumber(tumbler, day).asyncAndThen(labelNumber => em.count(Batch, { labelNumber }))
  return begun.unwrapOr(0) > 0
}

/** The tumblers in which a batch was begun today. What can't be found out counts as not used. */
export const useUsedTumblers = ({ tumblers = NO_TUMBLERS, key = [] }: UsedTumblersOptions): ReadonlySet<TumblerId> => {
  const em = useEm()
  const { getDatetime } = useDatetime()

  const findUsed = async () => {
    const today = getDatetime()
    const areUsed = await Promise.all(tumblers.map(tumbler => isUsedOn(em, tumbler, today)))
    return new Set(tumblers.filter((_, index) => areUsed[index]).map(({ id }) => id))
  }
  const used = useLoader(
    {},
    {
      name: 'useUsedTumblers',
      initial: NONE,
      key: [tumblers, ...key],
      read: () => ResultAsync.fromSafePromise(findUsed()),
    },
  )
  return used.result
}
