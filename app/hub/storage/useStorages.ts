import { useJuteBagLabels, useSdkJuteBagsStorages } from '@/app/components/jute-bags'
import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { JuteBag, type JuteBagsStorage, JuteBagsStorageTypes } from '@/domain/processing'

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
  const em = useEm()
  const { storageLabel } = useJuteBagLabels()

  const toItem = (storage: JuteBagsStorage, filledInGrams = 0): StorageItem => {
    const { capacityLimitInGrams: capacityInGrams } = storage
    const isBusy = capacityInGrams !== undefined && filledInGrams >= capacityInGrams
    return { storage, label: storageLabel(storage), filledInGrams, capacityInGrams, isBusy }
  }
  // The store's work: reading thousands of bags for it would take as long as listing them.
  const findTotals = (storages: readonly JuteBagsStorage[]) =>
    em.totals(JuteBag, { by: 'storageId', of: 'totalWeightInGrams' }, { storageId: storages.map(({ id }) => id) })

  return useLoader<readonly StorageItem[]>(options, {
    name: 'useStorages',
    initial: [],
    key,
    read: () =>
      getJuteBagsStorages()
        .andThen(storages =>
          findTotals(storages).map(totals => storages.map(storage => toItem(storage, totals.get(storage.id)?.sum))),
        )
        .map(items => items.sort(byTypeAndLabel)),
  })
}

const byTypeAndLabel = (a: StorageItem, b: StorageItem) =>
  JuteBagsStorageTypes.indexOf(a.storage.storageType) - JuteBagsStorageTypes.indexOf(b.storage.storageType) ||
  a.label.localeCompare(b.label)
