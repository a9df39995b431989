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
} as const
export type ScreenGuardBlockingStatus = (typeof ScreenGuardBlockingStatus)[keyof typeof ScreenGuardBlockingStatus]

/** Nobody may be asked anything, or leave, until what was recorded is safe. */
export const isWritingStatus = (status: ScreenGuardBlockingStatus): boolean =>
  status === ScreenGuardBlockingStatus.Geo || status === ScreenGuardBlockingStatus.Submit

export type StatusLabels = Partial<Record<ScreenGuardBlockingStatus, TextKey>>

export const defaultLabels: StatusLabels = {
  geo: 'general.screenGuard.geoLabel',
  loading: 'general.screenGuard.loadingLabel',
  submit: 'general.screenGuard.submitLabel',
  error: 'general.screenGuard.errorLabel',
}
