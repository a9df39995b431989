import {
  type JuteBagListItem,
  useJuteBagLabels,
  useSdkJuteBags,
  useSdkJuteBagsStorages,
} from '@/app/components/jute-bags'
import { useLoader } from '@/app/frame/queries'
import { combineAsync, type FarmHarvestGrade } from '@/domain/kernel'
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

type Shippable = { juteBags: readonly JuteBagListItem[]; cocoons: readonly ShippableCocoon[] }

/** What can go into a shipment: the sealed bags of its grade, and cocoons as a whole. */
export const useShippableJuteBags = (grade: FarmHarvestGrade) => {
  const loadItems = useJuteBagItemsLoader()
  const { getJuteBags } = useSdkJuteBags()
  const { getJuteBagsStorages } = useSdkJuteBagsStorages()
  const { storageLabel } = useJuteBagLabels()

  const loadJuteBags = () =>
    loadItems({ status: JUTE_BAG_STATUS_SEALED, grade }).map(rows => rows.filter(({ isDamaged }) => !isDamaged))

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

  return useLoader<Shippable>(
    {},
    {
      name: 'useShippableJuteBags',
      initial: { juteBags: [], cocoons: [] },
      key: [grade],
      read: () => combineAsync(loadJuteBags(), loadCocoons()).map(([juteBags, cocoons]) => ({ juteBags, cocoons })),
    },
  )
}
