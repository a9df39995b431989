import type { NfcContact, NfcPlatform, NfcTag } from '@/app/platform/nfcPlatform'
import { sleep, toError } from '@/domain/kernel'
import { parseTagContents } from './tagContents'
import { NfcDisabledError, NfcStatus, NfcTimeoutError, NfcWrongTagError } from './vocabulary'

const TIMEOUT_MS = 10_000
/** A reader that refuses may have been busy for a moment. */
const AFTER_REFUSAL_MS = 1_000
/** How long a person gets in the system's settings before NFC is looked at again. */
const IN_SETTINGS_MS = 5_000

export type ReaderSurroundings = {
  platform: NfcPlatform
  /** Shows the question about switching NFC on. True when the person wants to open the settings. */
  askForSettings: () => Promise<boolean>
  showStatus: (status: NfcStatus) => void
  report: (error: unknown) => void
  log: (message: string) => void
  /** Development without a reader: a missing one is no failure. */
  allowsNoNfc: boolean
}

export type ReadingOptions = { timeout?: number; multipleScan?: boolean }

type ReadCallbacks = {
  onError?: (error: Error) => void
  onTimeout?: () => void
  onNfcDisabled?: () => void
}

type ReadingRun = ReadCallbacks & {
  options?: ReadingOptions
  onSuccess?: (tag: NfcTag) => Promise<unknown> | undefined
}

type SingleRead = ReadCallbacks & { options?: Pick<ReadingOptions, 'timeout'> }

type TagWriting = {
  /** The tag that the text was made for. Any other one is left as it is. */
  uid?: number
  onError?: (error: Error) => void
}

type IsLive = () => boolean

/** One screen's use of the handset's reader. */
export const createNfcReader = (surroundings: ReaderSurroundings) => {
  const { platform, askForSettings, showStatus, report, log, allowsNoNfc } = surroundings
  const waits = new Map<AbortController, Promise<unknown>>()
  let lastRun = 0
  let isStopped = false

  /** Ends when the handset has given the wait up: a tag that is held to it before that would go unread. */
  const stopReader = async (): Promise<void> => {
    log('NFC stop')
    isStopped = true
    showStatus(NfcStatus.Pending)
    const ending = [...waits.values()]
    for (const wait of waits.keys()) wait.abort()
    await Promise.allSettled(ending)
  }

  /** Null when the wait was ended before a tag came. */
  const waitForTag = (timeout?: number, prompt?: string): Promise<NfcContact | null> => {
    const wait = new AbortController()
    const contact = waitUntil(wait, timeout, prompt).finally(() => waits.delete(wait))
    waits.set(wait, contact)
    return contact
  }

  const waitUntil = async (wait: AbortController, timeout?: number, prompt?: string): Promise<NfcContact | null> => {
    let isTooLate = false
    const stopWaiting = () => {
      isTooLate = true
      wait.abort()
    }
    const limit = timeout ? setTimeout(stopWaiting, timeout) : undefined
    try {
      const contact = await platform.waitForTag(wait.signal, prompt)
      if (!contact && isTooLate) throw new NfcTimeoutError('NFC timed out')
      return contact
    } finally {
      clearTimeout(limit)
    }
  }

  const checkIsOn = async (isLive: IsLive = () => true): Promise<boolean> => {
    while (!(await platform.isOn())) {
      if (allowsNoNfc) {
        log('NFC is not enabled, but ALLOW_NO_NFC is on')
        return true
      }
      if (!isLive()) return false
      showStatus(NfcStatus.Disabled)
      if (!(await askForSettings()) || !(await platform.openSettings())) return false
      await sleep(IN_SETTINGS_MS)
    }
    return true
  }

  const handle = async (contact: NfcContact, onSuccess: ReadingRun['onSuccess']): Promise<void> => {
    try {
      showStatus(NfcStatus.Reading)
      // The next screen may want the reader while a person still thinks about this tag.
      const tag = await contact.read().finally(contact.release)
      showStatus(NfcStatus.Pending)
      await onSuccess?.(tag)
      showStatus(NfcStatus.Pending)
    } catch (failure) {
      if (allowsNoNfc) throw failure
      // One bad tag doesn't end the work.
      showStatus(NfcStatus.Error)
      report(failure)
    }
  }

  /** Whoever reads tag after tag is told of a refusal, but reads on: their screen still asks for tags. */
  const outlastRefusals = async ({ onError }: ReadingRun, isLive: IsLive): Promise<NfcContact | null> => {
    for (let refusals = 0; isLive(); refusals++) {
      try {
        return await waitForTag()
      } catch (refusal) {
        if (allowsNoNfc) throw refusal
        if (refusals === 0) {
          showStatus(NfcStatus.Error)
          report(refusal)
          onError?.(toError(refusal))
        }
        await sleep(AFTER_REFUSAL_MS)
      }
    }
    return null
  }

  const takeTurns = async (run: ReadingRun, isLive: IsLive): Promise<void> => {
    const isContinuous = run.options?.multipleScan ?? false
    do {
      showStatus(NfcStatus.Pending)
      log('NFC Requesting')
      const contact = isContinuous
        ? await outlastRefusals(run, isLive)
        : await waitForTag(run.options?.timeout || TIMEOUT_MS)
      if (!contact) return
      await handle(contact, run.onSuccess)
    } while (isContinuous && isLive())
  }

  const startReader = async (run: ReadingRun): Promise<void> => {
    const number = ++lastRun
    isStopped = false
    const isLive = () => !isStopped && number === lastRun

    try {
      const isOn = await checkIsOn(isLive)
      // Whoever left the screen meanwhile is told nothing more.
      if (!isLive()) return
      if (!isOn) return run.onNfcDisabled?.()
      showStatus(NfcStatus.Ready)
      await takeTurns(run, isLive)
    } catch (failure) {
      endWithFailure(run, toError(failure))
    }
    if (isLive()) showStatus(NfcStatus.Pending)
  }

  const endWithFailure = ({ onTimeout, onError }: ReadingRun, failure: Error): void => {
    const isTooLate = failure instanceof NfcTimeoutError
    if (allowsNoNfc && !isTooLate) {
      log('NFC request failed, but ALLOW_NO_NFC is on')
      return
    }
    showStatus(NfcStatus.Error)
    if (isTooLate && onTimeout) {
      onTimeout()
      return
    }
    report(failure)
    onError?.(failure)
  }

  const readTag = ({ options, onError, onTimeout, onNfcDisabled }: SingleRead = {}): Promise<NfcTag | null> =>
    new Promise((resolve, reject) => {
      const run = startReader({
        options: { timeout: options?.timeout },
        onSuccess: async tag => resolve(tag),
        onNfcDisabled() {
          onNfcDisabled?.()
          reject(new NfcDisabledError('NFC disabled'))
        },
        onTimeout() {
          onTimeout?.()
          reject(new NfcTimeoutError('NFC timeout'))
        },
        onError(error) {
          onError?.(error)
          reject(error)
        },
      })
      void run.then(() => resolve(null))
    })

  const write = async (contact: NfcContact, text: string, uid: number | undefined): Promise<void> => {
    try {
      if (uid !== undefined) {
        const found = parseTagContents(await contact.read())
        if (found.isErr() || found.value.uid !== uid) throw new NfcWrongTagError('This is another tag')
      }
      showStatus(NfcStatus.Writing)
      await contact.writeText(text)
    } finally {
      await contact.release()
    }
  }

  /** Answers whether the text is on the tag. */
  const writeTag = async (text: string, { uid, onError }: TagWriting = {}): Promise<boolean> => {
    try {
      showStatus(NfcStatus.Pending)
      const contact = await waitForTag(undefined, 'Ready to write')
      if (!contact) return false
      await write(contact, text, uid)
      return true
    } catch (failure) {
      report(failure)
      onError?.(toError(failure))
      return false
    } finally {
      void stopReader()
    }
  }

  return { checkNFCenabled: () => checkIsOn(), startReader, stopReader, readTag, writeTag }
}

export type NfcReader = ReturnType<typeof createNfcReader>
