import {
  type JuteBagListItem,
  useJuteBagLabels,
  useSdkJuteBags,
  useSdkJuteBagsStorages,
} from '@/app/components/jute-bags'
import { type Load, useLoader } from '@/app/frame/queries'
import type { EntityQuery, FarmHarvestGrade } from '@/domain/kernel'
import {
  JUTE_BAG_STATUS_SEALED,
  JUTE_BAGS_STORAGE_TYPE_COCOON,
  type JuteBag,
  JuteBagCollection,
  type JuteBagsStorage,
} from '@/domain/processing'
import { useJuteBagItemsLoader } from '../useJuteBagItemsLoader'

/** A cocoon and all that lies in it, whether it can be shipped or not. */
export type ShippableCocoon = {
  storage: JuteBagsStorage
  label: string
  juteBags: readonly JuteBag[]
  totalWeightInGrams: number
}

/** More than a sheet shows before somebody scrolls. */
const FIRST_ROWS = 20

/**
 * What can go into a shipment: the sealed bags of its grade, and cocoons as a whole. There may be thousands, so the first
 * bags come before the others, and the cocoons at last.
 */
export const useShippableJuteBags = (grade: FarmHarvestGrade) => {
  const loadItems = useJuteBagItemsLoader()
  const { getJuteBags } = useSdkJuteBags()
  const { getJuteBagsStorages } = useSdkJuteBagsStorages()
  const { storageLabel } = useJuteBagLabels()

  const loadJuteBags = (page: EntityQuery<JuteBag> = {}) =>
    loadItems({ ...page, status: JUTE_BAG_STATUS_SEALED, grade }).map(rows => rows.filter(bag => !bag.isDamaged))

  const loadCocoons = () =>
    getJuteBagsStorages({ storageType: JUTE_BAGS_STORAGE_TYPE_COCOON }).andThen(storages =>
      getJuteBags({ storageId: storages.map(({ id }) => id) }).map(juteBags => {
        const contents = new JuteBagCollection(juteBags).groupBy(({ storageId = '' }) => storageId)
        return storages.flatMap((storage): ShippableCocoon[] => {
          const stored = contents[storage.id]
          if (!stored) return []
          const totalWeightInGrams = stored.getTotalWeightInGrams()
          return [{ storage, label: storageLabel(storage), juteBags: stored.exportArray(), totalWeightInGrams }]
        })
      }),
    )

  const work = { name: 'useShippableJuteBags', initial: [], key: [grade] }
  const first = useLoader<readonly JuteBagListItem[]>({}, { ...work, read: () => loadJuteBags({ $limit: FIRST_ROWS }) })
  const all = useLoader<readonly JuteBagListItem[]>(
    { runWhen: isAnswered(first) },
    { ...work, read: () => loadJuteBags() },
  )
  const cocoons = useLoader<readonly ShippableCocoon[]>({ runWhen: isAnswered(all) }, { ...work, read: loadCocoons })
  return {
    juteBags: isAnswered(all) || first.result.length === 0 ? all : first,
    /** For whoever looks for one of them. */
    allJuteBags: all,
    cocoons,
  }
}

const isAnswered = ({ hasAnswer, error }: Load<unknown>) => hasAnswer || error !== undefined
