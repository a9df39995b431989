/*
 * Holds the state and actions of the storage home, which has one tab for storages and one for jute
 * bags. Each tab's loader runs only while the screen is focused and that tab is chosen. Both
 * loaders depend on a counter of writes, which goes up after a successful command or a submission
 * and makes them read again. Opening a storage or finding a bag ends in the same jute bag viewer.
 * The returned object groups all this by tab, with the sheet controllers apart for the screen to
 * render.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useFindJuteBagDialogController, useJuteBagLabels, useJuteBagsViewer } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { useScreenGuard } from '@/app/frame/guard'
import { useCustomToast } from '@/app/kit/toasts'
import { type JuteBagsStorageType, JuteBagsStorageTypes } from '@/domain/processing'
import { JUTE_BAG_PLACE_ORDER, JuteBagPlace } from './juteBagPlace'
import { useJuteBagItemsLoader } from './useJuteBagItemsLoader'
import { usePagedJuteBags } from './usePagedJuteBags'
import { type StorageItem, useStorages } from './useStorages'

export const StorageHomeTab = { Storages: 'storages', JuteBags: 'jute-bags' } as const
export type StorageHomeTab = (typeof StorageHomeTab)[keyof typeof StorageHomeTab]

/** How full the storages of the hub are, and where each jute bag is. */
export const useHubStorageHome = () => {
  const isFocused = useIsFocused()
  const { capture } = useSentry('HubStorageHomeScreen')
  const { showErrorToast } = useCustomToast()
  const copy = useHubStorageHomeScreenCopy()
  const [tab, setTab] = useState<StorageHomeTab>(StorageHomeTab.Storages)
  const [storageType, setStorageType] = useState<JuteBagsStorageType>()
  const [place, setPlace] = useState<JuteBagPlace>()
  const [search, setSearch] = useState('')
  // The number itself means nothing; only its change matters, as it is part of what the loaders
  // are keyed by.
  const [writes, setWrites] = useState(0)

  const reload = () => setWrites(count => count + 1)
  const guard = useScreenGuard({ isOnline: true, onSubmitted: reload })
  // `andTee` runs `reload` only when the command succeeds and passes the result on unchanged, so a
  // failed command doesn't cause a read here.
  const viewer = useJuteBagsViewer({
    // What was written shows at once, whatever becomes of the synchronisation that follows.
    handleSubmit: command => guard.handleSubmit(() => command().andTee(reload)),
  })

  // The storage type is not passed in, as that filter is applied to the loaded result below.
  // Search and place do go into the paged loader, because filtering one page alone would miss bags
  // on the others.
  const storages = useStorages({ runWhen: isFocused && tab === StorageHomeTab.Storages, key: [writes] })
  const juteBags = usePagedJuteBags({ runWhen: isFocused && tab === StorageHomeTab.JuteBags, writes, search, place })

  const loadItems = useJuteBagItemsLoader()
  // Reads the storage's bags at the moment of the tap, shows them as a list and then opens the one
  // chosen. On a failed read it reports the error, shows a toast and opens no sheet.
  const openStorage = async ({ storage, label: title }: StorageItem) => {
    const stored = await loadItems({ storageId: storage.id })
    if (stored.isErr()) {
      capture(stored.error, { section: 'load' })
      return showErrorToast(copy.failedToLoadLabel)
    }
    const chosenId = await viewer.controllers.allJuteBags.open({ isGrouped: false, title, juteBags: stored.value })
    // The sheet answers with an id, so the bag is looked up in the list that was just shown. An
    // answer that matches no bag gives undefined, and nothing more opens.
    const juteBag = stored.value.find(({ juteBagId }) => juteBagId === chosenId)?.juteBag
    if (juteBag) await viewer.openJuteBag(juteBag)
  }

  const find = useFindJuteBagDialogController()
  const findJuteBag = async () => {
    const juteBag = await find.open({})
    if (juteBag) await viewer.openJuteBag(juteBag)
  }

  // With no storage type chosen, the filter lets each storage through.
  return {
    copy,
    guard,
    tab,
    setTab,
    storages: {
      load: storages,
      items: storages.result.filter(({ storage }) => !storageType || storage.storageType === storageType),
      storageType,
      setStorageType,
      open: openStorage,
    },
    juteBags: {
      pager: juteBags,
      search,
      setSearch,
      place,
      setPlace,
      open: viewer.openJuteBag,
      find: findJuteBag,
    },
    sheets: { viewer: viewer.controllers, find },
  }
}

/**
 * Both filters begin with the same `all` entry, which has no value and so stands for the undefined
 * state of `storageType` and `place`.
 */
const useHubStorageHomeScreenCopy = () => {
  const { storageTypeLabel, greenhouseLabel, shippedLabel, discardedLabel } = useJuteBagLabels()
  const all = { label: t('hub.storage.allFilter') }
  // Keyed by place and not listed in order: the order of the chips comes from
  // JUTE_BAG_PLACE_ORDER, and a place added there needs a label here.
  const placeLabels = {
    [JuteBagPlace.Storage]: t('hub.storage.storageFilter'),
    [JuteBagPlace.Greenhouse]: greenhouseLabel,
    [JuteBagPlace.Shipped]: shippedLabel,
    [JuteBagPlace.Discarded]: discardedLabel,
  }
  return {
    tabs: [
      { label: t('hub.storage.storagesTab'), value: StorageHomeTab.Storages },
      { label: t('hub.storage.juteBagsTab'), value: StorageHomeTab.JuteBags },
    ],
    storageTypes: [all, ...JuteBagsStorageTypes.map(value => ({ label: storageTypeLabel(value), value }))],
    places: [all, ...JUTE_BAG_PLACE_ORDER.map(value => ({ label: placeLabels[value], value }))],
    noStoragesHint: t('hub.storage.noStoragesHint'),
    noJuteBagsHint: t('hub.storage.noJuteBagsHint'),
    searchPlaceholder: t('hub.storage.filterPlaceholder'),
    findLabel: t('hub.batchProgress.findJuteBag.title'),
    failedToLoadLabel: t('hub.shipments.failedToLoadLabel'),
  }
}
