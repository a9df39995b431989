/** A tag as it was read: its hardware id, and the records that are stored on it. */
export interface NfcTag {
  id?: readonly number[] | string
  ndefMessage?: readonly { type: readonly number[]; payload: readonly number[] }[]
}

/** A tag in range. It is ours until `release`, which every caller owes. */
export interface NfcContact {
  read(): Promise<NfcTag>
  writeText(text: string): Promise<void>
  release(): Promise<void>
}

/** The handset's reader of tags. What it can't do rejects. */
export interface NfcPlatform {
  isOn(): Promise<boolean>
  /** False when the system settings could not be opened. */
  openSettings(): Promise<boolean>
  /** One approach of a tag gives one contact. Null when `signal` was aborted; fails only when the platform refuses. */
  waitForTag(signal: AbortSignal, prompt?: string): Promise<NfcContact | null>
}

/** Settles when the signal is aborted, and then at once. */
export const untilAborted = (signal: AbortSignal): Promise<void> =>
  new Promise(resolve => {
    if (signal.aborted) resolve()
    else signal.addEventListener('abort', () => resolve(), { once: true })
  })
