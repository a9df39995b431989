import { useJuteBagLabels, useSdkJuteBags, useSdkJuteBagsStorages } from '@/app/components/jute-bags'
import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { JuteBagCollection, type JuteBagsStorage, JuteBagsStorageTypes } from '@/domain/processing'

export type StorageItem = {
  storage: JuteBagsStorage
  label: string
  filledInGrams: number
  /** Of a cocoon. */
  capacityInGrams?: number
  /** Filled to its limit. */
  isBusy: boolean
}

/** Every storage of the facility and how full it is, cocoons first. */
export const useStorages = ({ key, ...options }: LoaderOptions & { key: readonly unknown[] }) => {
  const { getJuteBagsStorages } = useSdkJuteBagsStorages()
  const { getJuteBags } = useSdkJuteBags()
  const { storageLabel } = useJuteBagLabels()

  const toItem = (storage: JuteBagsStorage, juteBags = new JuteBagCollection()): StorageItem => {
    const filledInGrams = juteBags.getTotalWeightInGrams()
    const { capacityLimitInGrams: capacityInGrams } = storage
    const isBusy = capacityInGrams !== undefined && filledInGrams >= capacityInGrams
    return { storage, label: storageLabel(storage), filledInGrams, capacityInGrams, isBusy }
  }

  return useLoader<readonly StorageItem[]>(options, {
    name: 'useStorages',
    initial: [],
    key,
    read: () =>
      getJuteBagsStorages().andThen(storages =>
        // One query for all: one for each storage would take several times as long.
        getJuteBags({ storageId: storages.map(({ id }) => id) }).map(juteBags => {
          const contents = new JuteBagCollection(juteBags).groupBy(({ storageId = '' }) => storageId)
          return storages.map(storage => toItem(storage, contents[storage.id])).sort(byTypeAndLabel)
        }),
      ),
  })
}

const byTypeAndLabel = (a: StorageItem, b: StorageItem) =>
  JuteBagsStorageTypes.indexOf(a.storage.storageType) - JuteBagsStorageTypes.indexOf(b.storage.storageType) ||
  a.label.localeCompare(b.label)
