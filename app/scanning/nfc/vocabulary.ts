import { RuntimeError } from '@/domain/kernel'

export const NfcStatus = {
  Pending: 'pending',
  Ready: 'ready',
  Reading: 'reading',
  Writing: 'writing',
  Disabled: 'disabled',
  Error: 'error',
} as const
export type NfcStatus = (typeof NfcStatus)[keyof typeof NfcStatus]

export class NfcTimeoutError extends RuntimeError {}
export class NfcDisabledError extends RuntimeError {}
/** The tag in range is not the one that the text was made for, and could never be read with it. */
export class NfcWrongTagError extends RuntimeError {}
