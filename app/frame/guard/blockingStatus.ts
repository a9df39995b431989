import type { TextKey } from '@/app/core/texts'

export const ScreenGuardBlockingStatus = {
  /** Nothing blocks the screen. */
  None: 'none',
  Loading: 'loading',
  /** A write waits for a position. */
  Geo: 'geo',
  /** A write runs, and the synchronisation after it. */
  Submit: 'submit',
  /** A synchronisation failed, and the person decides. */
  Error: 'error',
  /** As `Error`, for want of room on the device. */
  StorageFull: 'storage-full',
} as const
export type ScreenGuardBlockingStatus = (typeof ScreenGuardBlockingStatus)[keyof typeof ScreenGuardBlockingStatus]

/** Nobody may be asked anything, or leave, until what was recorded is safe. */
export const isWritingStatus = (status: ScreenGuardBlockingStatus): boolean =>
  status === ScreenGuardBlockingStatus.Geo || status === ScreenGuardBlockingStatus.Submit

/** Whether the person has to decide. */
export const isAskingStatus = (status: ScreenGuardBlockingStatus): boolean =>
  status === ScreenGuardBlockingStatus.Error || status === ScreenGuardBlockingStatus.StorageFull

export type StatusLabels = Partial<Record<ScreenGuardBlockingStatus, TextKey>>

export const defaultLabels: StatusLabels = {
  geo: 'general.screenGuard.geoLabel',
  loading: 'general.screenGuard.loadingLabel',
  submit: 'general.screenGuard.submitLabel',
  error: 'general.screenGuard.errorLabel',
  'storage-full': 'general.screenGuard.storageFullLabel',
}
