import { useJuteBagLabels, useSdkJuteBagsStorages } from '@/app/components/jute-bags'
import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { ResultAsync } from '@/domain/kernel'
import { type JuteBagsStorage, JuteBagsStorageTypes } from '@/domain/processing'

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
  const { storageLabel } = useJuteBagLabels()

  const toItem = (storage: JuteBagsStorage): ResultAsync<StorageItem> =>
    storage.getTotalContentsWeightInGrams().map(filledInGrams => ({
      storage,
      label: storageLabel(storage),
      filledInGrams,
      capacityInGrams: storage.capacityLimitInGrams,
      isBusy: storage.capacityLimitInGrams !== undefined && filledInGrams >= storage.capacityLimitInGrams,
    }))

  return useLoader<readonly StorageItem[]>(options, {
    name: 'useStorages',
    initial: [],
    key,
    read: () =>
      getJuteBagsStorages()
        .andThen(storages => ResultAsync.combine(storages.map(toItem)))
        .map(items => items.toSorted(byTypeAndLabel)),
  })
}

const byTypeAndLabel = (a: StorageItem, b: StorageItem) =>
  JuteBagsStorageTypes.indexOf(a.storage.storageType) - JuteBagsStorageTypes.indexOf(b.storage.storageType) ||
  a.label.localeCompare(b.label)
