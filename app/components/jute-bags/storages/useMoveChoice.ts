/*
 * Holds the state behind choosing a new place for a jute bag: the open tab, the chosen storage,
 * the scanner and the error. The open storages are loaded once, and their free room is worked out
 * before they are offered. A storage is chosen by a tap through toggle or by a code through scan;
 * the scan waits for the load, asks the storage whether it takes the bag, and only then changes
 * tab and selection.
 */
import { useEffect, useState } from 'react'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { withReason } from '@/app/frame/refusals'
import { useQRScannerCopy } from '@/app/kit/scanner'
import { okAsync, ResultAsync } from '@/domain/kernel'
import {
  JUTE_BAGS_STORAGE_TYPE_COCOON,
  JUTE_BAGS_STORAGE_TYPE_PALLET,
  type JuteBag,
  type JuteBagsStorage,
  type JuteBagsStorageId,
  JuteBagsStorageTypes,
} from '@/domain/processing'
import { readStorageCode } from '../juteBagCodes'
import { useJuteBagLabels } from '../useJuteBagLabels'
import { useRowFlash } from './useRowFlash'
import { useSdkJuteBagsStorages } from './useSdkJuteBagsStorages'

/** Out of every storage. */
export const GREENHOUSE = 'greenhouse'
/**
 * The order here is the order of the tabs.
 */
const MOVE_TARGETS = [...JuteBagsStorageTypes, GREENHOUSE] as const
export type MoveTarget = (typeof MOVE_TARGETS)[number]

export type OfferedStorage = {
  storage: JuteBagsStorage
  /** Of a storage with a limit. */
  freeInGrams?: number
}

/** Where a jute bag can go, and what of it is chosen. */
export const useMoveChoice = (juteBag: JuteBag, allowCocoon: boolean) => {
  const { cannotMoveError, failedToLoadError } = useMoveChoiceCopy()
  const { invalidQrCodeError } = useQRScannerCopy()
  const { storages, loading, hasFailed } = useOfferedStorages()
  // Only the first render reads this, so a later change of allowCocoon does not move the open tab.
  const [tab, setTab] = useState<MoveTarget>(
    allowCocoon ? JUTE_BAGS_STORAGE_TYPE_COCOON : JUTE_BAGS_STORAGE_TYPE_PALLET,
  )
  const [selectedId, setSelectedId] = useState<JuteBagsStorageId>()
  const [flash, startFlash] = useRowFlash()
  const [isScanning, setIsScanning] = useState(false)
  const [error, setError] = useState('')

  // The greenhouse means being out of every storage, so it is offered only to a bag that lies in
  // one.
  const isOffered = {
    cocoon: allowCocoon,
    pallet: true,
    'grid-cell': true,
    greenhouse: juteBag.storageId !== undefined,
  }
  const tabs = MOVE_TARGETS.filter(target => isOffered[target])

  const findScanned = async (code: string) => {
    // A code that is read before the storages are there is judged as soon as they are.
    const offered = await loading
    // An unreadable code and the id of a storage that is not on offer both end as undefined, and
    // scan answers both with the same error.
    return readStorageCode(code)
      .map(id => offered.find(({ storage }) => storage.id === id)?.storage)
      .unwrapOr(undefined)
  }
  // The storage is asked first, because its refusal carries a reason. A cocoon that would take the
  // bag is still refused, without a reason, when allowCocoon is false.
  const findRefusal = async (storage: JuteBagsStorage) => {
    const accepted = await storage.ensureCanAcceptJuteBag(juteBag)
    if (accepted.isErr()) return withReason(cannotMoveError(storage), accepted.error)
    return tabs.includes(storage.storageType) ? undefined : cannotMoveError(storage)
  }

  const scan = async (code: string) => {
    const storage = await findScanned(code)
    const refusal = storage && (await findRefusal(storage))
    // The scanner closes after both checks, whatever they found. A refused scan leaves the earlier
    // tab and selection as they were.
    setIsScanning(false)
    if (!storage) return setError(invalidQrCodeError)
    if (refusal) return setError(refusal)
    setError('')
    setTab(storage.storageType)
    setSelectedId(storage.id)
    startFlash(storage.id)
  }

  const toggle = (id: JuteBagsStorageId) => {
    setError('')
    // A second tap on the chosen storage clears the choice.
    setSelectedId(id === selectedId ? undefined : id)
  }

  return {
    tabs,
    tab,
    setTab,
    storages,
    selected: storages.find(({ storage }) => storage.id === selectedId)?.storage,
    toggle,
    // Other rows get undefined, and so does this one once useRowFlash has dropped the flash.
    flashNonceOf: (id: JuteBagsStorageId) => (flash?.id === id ? flash.nonce : undefined),
    isScanning,
    toggleScanner: () => setIsScanning(!isScanning),
    scan,
    error: error || (hasFailed ? failedToLoadError : ''),
  }
}

/** The storages that are open now, with the room that is left in them. */
const useOfferedStorages = () => {
  const { capture } = useSentry('useMoveChoice')
  const { getJuteBagsStorages } = useSdkJuteBagsStorages()
  const [storages, setStorages] = useState<readonly OfferedStorage[]>([])
  const [hasFailed, setHasFailed] = useState(false)
  // The initialiser runs once per mount, so the storages are read once and scan can await the same
  // promise that fills the list. A failure, even of a single weight, is captured and leaves the
  // list empty.
  const [loading] = useState(() =>
    getJuteBagsStorages({ isAvailable: true })
      .andThen(found => ResultAsync.combine(found.map(withFreeCapacity)))
      .orTee(error => {
        capture(error, { section: 'load' })
        setHasFailed(true)
      })
      .unwrapOr([]),
  )
  useEffect(() => void loading.then(setStorages), [loading])
  return { storages, loading, hasFailed }
}

const withFreeCapacity = (storage: JuteBagsStorage): ResultAsync<OfferedStorage> => {
  if (!storage.hasLimitedCapacity()) return okAsync({ storage })
  const { capacityLimitInGrams = 0 } = storage
  // With a limit of 1,000,000 g and 400,000 g inside, 600,000 g are free; an overfull storage
  // shows 0 and not a negative weight.
  return storage
    .getTotalContentsWeightInGrams()
    .map(grams => ({ storage, freeInGrams: Math.max(0, capacityLimitInGrams - grams) }))
}

const useMoveChoiceCopy = () => {
  const { storageLabel } = useJuteBagLabels()
  return {
    cannotMoveError: (storage: JuteBagsStorage) =>
      t('general.juteBags.moveJuteBag.cannotMoveError', { location: storageLabel(storage) }),
    failedToLoadError: t('hub.shipments.failedToLoadLabel'),
  }
}
