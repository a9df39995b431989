import type { RunningServer } from '@/server'
import { barrelsOf, type KnownBarrel } from '../field/barrels'
import { button } from '../field/pickup'
import { signIn } from '../shell/signIn'
import type { Phone } from './Phone'

export async function arriveAndScan(phone: Phone, ...barrels: KnownBarrel[]) {
  await signIn(phone)
  await button(phone, 'At the Facility').tap()
  await button(phone, 'Pick Up Barrels').tap()
  await scan(phone, ...barrels)
}

export async function scan(phone: Phone, ...barrels: KnownBarrel[]) {
  await phone.getByText(/^(Scan barrel NFC|Barrel scanned)$/).waitFor()
  for (const { id, labelNumber } of barrels) {
    await phone.touch({ type: 'B', payload: { barrelId: id } })
    await phone.getByText(labelNumber).waitFor()
  }
}

/** Every barrel that is not as it was, with the number of events since then. */
export async function changesSince(before: KnownBarrel[], server: RunningServer) {
  const versions = new Map(before.map(({ id, entityVersion }) => [id, entityVersion]))
  return (await barrelsOf(server))
    .map(({ id, entityVersion, location }) => [id, location.type, entityVersion - (versions.get(id) ?? 0)])
    .filter(([, , events]) => events !== 0)
}
