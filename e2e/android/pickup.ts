/*
 * Shared steps for journeys that scan barrels on the Android phone, and a comparison of the
 * server's barrels before and after.
 */
import { tagOf } from '@/app/platform/simulated/tagOf'
import type { RunningServer } from '@/server'
import { barrelsOf, type KnownBarrel } from '../field/barrels'
import { button } from '../field/pickup'
import { scan as scanTag } from '../season/onScreen'
import { signIn } from '../shell/signIn'
import type { Phone } from './Phone'

/**
 * Needs a phone that is signed out, and leaves it with the barrels scanned but the pickup not yet
 * confirmed.
 */
export async function arriveAndScan(phone: Phone, ...barrels: KnownBarrel[]) {
  await signIn(phone)
  await button(phone, 'At the Facility').tap()
  await button(phone, 'Pick Up Barrels').tap()
  await scan(phone, ...barrels)
}

export async function scan(phone: Phone, ...barrels: KnownBarrel[]) {
  for (const { id: barrelId, labelNumber } of barrels) {
    await scanTag(phone, { labelNumber, tag: tagOf({ type: 'B', payload: { barrelId } }) })
  }
}

/** Every barrel that is not as it was, with the number of events since then. */
export async function changesSince(before: KnownBarrel[], server: RunningServer) {
  // A barrel at version 3 before and 4 now counts 1 event. One that was not there before counts
  // from 0.
  const versions = new Map(before.map(({ id, entityVersion }) => [id, entityVersion]))
  return (await barrelsOf(server))
    .map(({ id, entityVersion, location }) => [id, location.type, entityVersion - (versions.get(id) ?? 0)])
    .filter(([, , events]) => events !== 0)
}
