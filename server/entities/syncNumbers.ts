import type { ServedFacility } from '../accounts/Directory'

const FACILITIES_AT_MOST = 1000

/**
 * The number that a handset keeps until its next synchronisation. It names the facility beside the last change: who has
 * moved to another one knows nothing of that facility, whatever the number of changes.
 */
export const toSyncNumber = (change: number, { number }: ServedFacility) => change * FACILITIES_AT_MOST + number

/** The last change that a handset knows of the facility; 0 for none. */
export function fromSyncNumber(seq: number, { number }: ServedFacility, lastChange: number): number {
  const change = Math.floor(seq / FACILITIES_AT_MOST)
  return seq % FACILITIES_AT_MOST === number && change <= lastChange ? change : 0
}
