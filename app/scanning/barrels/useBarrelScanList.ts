import { useEffect, useRef, useState, useSyncExternalStore } from 'react'
import { Debug } from '@/app/core/config'
import { useSentry } from '@/app/frame/crash-reports'
import { useOnNetworkError } from '@/app/kit/toasts'
import { useSdk } from '@/client'
import { Barrel } from '@/domain/collection'
import { okAsync, RFID_TAG_TYPE_BARREL, RfidTagParser } from '@/domain/kernel'
import { type TagContents, useTagReader } from '../nfc'
import { createScanList, type ScanListOptions, type ScanListSurroundings } from './scanList'

type BarrelScanListOptions = ScanListOptions & {
  /** Scans while it is true, as a rule while the screen has the focus. Without it the screen starts and stops itself. */
  startStopTrigger?: boolean
  onNfcDisabled?: () => void
}

const loadBarrel = ({ text, uid }: TagContents) =>
  RfidTagParser.decodeByType(RFID_TAG_TYPE_BARREL, text, uid).asyncAndThen(({ payload }) =>
    Barrel.loadById<Barrel>(payload.barrelId),
  )

/** The list behind every screen where barrels are scanned: tags and picked barrels go in, one command comes out. */
export const useBarrelScanList = (options: BarrelScanListOptions) => {
  const { startStopTrigger, isOnline, collectionFactory, onError, onNfcDisabled } = options
  const sdk = useSdk()
  const { capture } = useSentry('useBarrelScanList')
  const { onNetworkError } = useOnNetworkError()

  const latest = useRef<ScanListSurroundings>(undefined)
  const [list] = useState(() => createScanList(() => latest.current as ScanListSurroundings))
  const reader = useTagReader({
    getEntity: loadBarrel,
    // The list looks at every barrel by itself, also at those that come from no tag.
    accept: () => okAsync(),
    onAccept: list.offer,
    onError,
    onNfcDisabled,
  })
  latest.current = {
    ...options,
    reader,
    makeLockable: barrels => sdk.client.makeLockable(barrels),
    report(error) {
      capture(error, { section: 'useBarrelScanList' })
      onNetworkError(error as Error)
    },
    log: Debug.logger('useBarrelScanList'),
  }

  // In this order: scanning begins with the list that the options ask for.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list reads these two by itself when it is made
  useEffect(() => list.renew(), [list, isOnline, collectionFactory])
  useEffect(() => {
    if (!startStopTrigger) return
    void list.start()
    return () => void list.stop()
  }, [list, startStopTrigger])
  useEffect(() => () => void list.stop(), [list])

  const { barrels } = useSyncExternalStore(list.subscribe, list.current)
  return {
    barrels,
    /** The list of this moment, not of the latest drawing. */
    current: () => list.current().barrels,
    start: list.start,
    stop: list.stop,
    add: list.offer,
    remove: list.remove,
    submitBarrelCollection: list.submit,
    submitTogether: list.submitTogether,
  }
}
