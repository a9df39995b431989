import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { BarrelRejectionType, type DoubleScanDialogChangeButtonType } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { isWritingStatus, tellThatNothingWasSaved, useScreenGuard } from '@/app/frame/guard'
import type { Load } from '@/app/frame/queries'
import { checkIsNetworkError, useCustomToast } from '@/app/kit/toasts'
import { type AsyncBarrelCollection, BARREL_RFID_TAG_STATUS_OK, Barrel, BarrelDomainError } from '@/domain/collection'
import { type EntityQuery, errAsync, type ResultAsync } from '@/domain/kernel'
import { BarrelDoubleScanAction, type ListStep, type ScanListOptions, useBarrelScanList } from '../barrels'
import type { BarrelSelectManuallyRequest } from '../picker'
import { RejectSilently } from './RejectSilently'
import { useScanSheets } from './ScanSheets'

type ListOptions = Pick<
  ScanListOptions,
  'accept' | 'pretend' | 'collectionFactory' | 'addBarrelToCollection' | 'onAccepted' | 'onRemoved' | 'onChanged'
>

type ScanningOptions<Answer> = ListOptions & {
  /** Synchronises on focus and after the command, and keeps the listed barrels from everybody else. */
  isOnline: boolean
  /** What must be known before a barrel can be judged. */
  load: Load<Answer>
  /** Asks people about a barrel that has passed the check. */
  ask?: (barrel: Barrel) => ResultAsync<unknown>
  /** For a screen that has other steps too: a list lasts as long as this is true. */
  isScanning?: boolean
  /** A sheet is open that counts on the list as it is. */
  isPaused?: boolean
  /** The list is a part of a form, which may be right without any barrel. */
  mayBeEmpty?: boolean
  /** What else can be done with a barrel that is read again. `onChanged` does it. */
  changeButton?: DoubleScanDialogChangeButtonType
  onSubmitted: NonNullable<Parameters<typeof useScreenGuard>[0]['onSubmitted']>
}

type PickerOptions = Pick<BarrelSelectManuallyRequest, 'displayMode'> & {
  /** Told of a barrel whose tag doesn't work, in place of listing it. */
  onTagDamaged?: (barrel: Barrel) => void
}

export type Scanning<Answer> = ReturnType<typeof useScanning<Answer>>

/** The work of every screen where barrels are scanned, from the first tag until the list is recorded or left. */
export const useScanning = <Answer>({
  isOnline,
  load,
  accept,
  ask,
  isScanning = true,
  isPaused = false,
  mayBeEmpty = false,
  changeButton,
  onRemoved,
  onSubmitted,
  ...options
}: ScanningOptions<Answer>) => {
  const isFocused = useIsFocused()
  const [scanned, setScanned] = useState<{ barrel?: Barrel }>({})
  const show = (barrel?: Barrel) => setScanned({ barrel })
  const saved = useRef<AsyncBarrelCollection>(undefined)
  const sheets = useScanSheets()
  const { showErrorToast } = useCustomToast()

  const guard = useScreenGuard({
    isOnline,
    onSubmitted(lost) {
      saved.current = list.barrels
      onSubmitted(lost)
    },
    onSubmitFailed(error) {
      tellThatNothingWasSaved(error)
      if (error instanceof BarrelDomainError) void nameCulprit(error)
    },
  })
  // The handset may still lie on a lid when people confirm, and no question may wait behind the overlay.
  const isWriting = isWritingStatus(guard.blockingStatus)
  // Under the other overlays a barrel would be judged by what may have changed since yesterday.
  const isReady = load.hasAnswer && (guard.isReady || isWriting)

  const list = useBarrelScanList({
    ...options,
    isOnline,
    startStopTrigger: isFocused && isScanning,
    isPaused: isPaused || sheets.isOpen || !isReady,
    accept(barrel) {
      if (!ask) return accept(barrel)
      return accept(barrel).andThen(() => (isWriting ? errAsync(new RejectSilently(barrel.id)) : ask(barrel)))
    },
    onAccepted: options.onAccepted ?? show,
    async onRemoved(barrel) {
      show(undefined)
      await onRemoved?.(barrel)
    },
    async onRejected(barrel, error) {
      if (!isWriting && !(error instanceof RejectSilently))
        await refuse(barrel, BarrelRejectionType.ContextMismatch, error)
    },
    onLockFailed(barrel) {
      if (!isWriting) void refuse(barrel, BarrelRejectionType.Locked)
    },
    onError(error, barrel) {
      // The list itself tells of a missing network.
      if (barrel && !checkIsNetworkError(error)) showErrorToast(t('general.screenGuard.errorLabel'))
    },
    onDoubleScan: async barrel => (isWriting ? undefined : sheets.askAboutListed(barrel, changeButton)),
  })
  const { barrels } = list

  const refuse = async (barrel: Barrel, rejectionType: BarrelRejectionType, error?: Error) => {
    await sheets.tellRefusal(barrel, rejectionType, error)
    // Read again it would be refused again, so this is the only way to take it off.
    const action = barrels?.has(barrel) ? await sheets.askAboutListed(barrel) : undefined
    if (action === BarrelDoubleScanAction.Remove) await list.remove(barrel)
  }
  const nameCulprit = async (error: BarrelDomainError) => {
    const barrel = await Barrel.loadById<Barrel>(error.barrelId)
    if (barrel.isOk()) await refuse(barrel.value, BarrelRejectionType.ContextMismatch, error)
  }
  const pickByHand = async (query: EntityQuery<Barrel>, { displayMode, onTagDamaged }: PickerOptions = {}) => {
    const barrel = await sheets.pickByHand({
      query,
      accept: candidate => accept(candidate.pretend()),
      collected: barrels,
      displayMode,
    })
    if (!barrel) return
    if (onTagDamaged && barrel.rfidTagStatus !== BARREL_RFID_TAG_STATUS_OK) onTagDamaged(barrel)
    else await list.add(barrel)
  }

  const hasUnsaved = (least = 1) => barrels !== undefined && barrels.length >= least && saved.current !== barrels
  const write = (command: (confirmed?: AsyncBarrelCollection) => ResultAsync<unknown>) => {
    // A finger that is still on the button must not confirm what is saved.
    if (!hasUnsaved(mayBeEmpty ? 0 : 1)) return
    const confirmed = list.current()
    guard.handleSubmit(() => command(confirmed))
  }

  return {
    guard,
    load,
    sheets,
    /** Nothing until the last visit's locks are given back. */
    barrels,
    add: list.add,
    remove: list.remove,
    /** Only while it is listed: whoever comes back to the screen begins anew. */
    scannedBarrel: scanned.barrel && barrels?.has(scanned.barrel) ? scanned.barrel : undefined,
    /** Marks a barrel as just scanned. A screen with an `onAccepted` of its own does it by itself. */
    show,
    /** How many of these are not listed yet. */
    leftOf: (count = 0) => Math.max(count - (barrels?.length ?? 0), 0),
    /** Opens the picker with these barrels, for those whose tag can't be read. Without a query there is nothing to open. */
    pickerFor: (query: EntityQuery<Barrel> | undefined, options?: PickerOptions) =>
      query && (() => void pickByHand(query, options)),
    /** Records a command for each listed barrel, or nothing. */
    submit: (command: (barrel: Barrel) => ResultAsync<unknown>) =>
      write(confirmed => list.submitBarrelCollection(command, confirmed)),
    /** Hands all of them to one step. */
    submitTogether: (step: ListStep<unknown>) => write(confirmed => list.submitTogether(step, confirmed)),
    /** Asks first while there is something to lose. */
    leave: (go: () => void) => (hasUnsaved() ? sheets.askToLeave(go) : go()),
  }
}
