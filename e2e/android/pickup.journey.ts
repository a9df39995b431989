import type { RunningServer } from '@/server'
import { barrelsOf, type KnownBarrel } from '../field/barrels'
import { findEmptyBarrels } from '../field/pickup'
import { greeting, signIn } from '../shell/signIn'
import { expect, journey } from './index'
import type { Phone } from './Phone'

const button = (phone: Phone, name: string) => phone.getByRole('button', { name, exact: true })

async function arriveAndScan(phone: Phone, ...barrels: KnownBarrel[]) {
  await signIn(phone)
  await button(phone, 'At the Facility').tap()
  await button(phone, 'Pick Up Barrels').tap()
  for (const { id, labelNumber } of barrels) {
    await phone.touch({ type: 'B', payload: { barrelId: id } })
    await phone.getByText(labelNumber).waitFor()
  }
}

/** Every barrel that is not as it was, with the number of events since then. */
async function changesSince(before: KnownBarrel[], server: RunningServer) {
  const versions = new Map(before.map(({ id, entityVersion }) => [id, entityVersion]))
  return (await barrelsOf(server))
    .map(({ id, entityVersion, location }) => [id, location.type, entityVersion - (versions.get(id) ?? 0)])
    .filter(([, , events]) => events !== 0)
}

journey(
  'a driver picks up barrels, and is known again after a restart without a network',
  async ({ phone, server }) => {
    const [a, b] = await findEmptyBarrels(server, 2)
    const before = await barrelsOf(server)
    await arriveAndScan(phone, a, b)
    await button(phone, 'Confirm Pickup').tap()
    await phone.getByText('2 Barrels Picked Up').waitFor()
    expect(await changesSince(before, server)).toEqual([
      [a.id, 'transit', 1],
      [b.id, 'transit', 1],
    ])

    phone.network.turnOff()
    phone.restart()
    await greeting(phone, 'Samuel').waitFor()
    await phone.getByText(/^Last synchronization: \d+ seconds? ago$/).waitFor()
  },
)

journey('what was recorded without a network outlives a restart', async ({ phone, server }) => {
  const [barrel] = await findEmptyBarrels(server, 1)
  const before = await barrelsOf(server)
  await arriveAndScan(phone, barrel)
  phone.network.turnOff()
  await button(phone, 'Confirm Pickup').tap()
  await phone.getByText('Could not synchronize').waitFor()
  expect(await changesSince(before, server)).toEqual([])

  phone.restart()
  await greeting(phone, 'Samuel').waitFor()
  phone.network.turnOn()
  await button(phone, 'At the Facility').tap()
  await phone.getByText('Barrels in my car').waitFor()
  expect(await changesSince(before, server)).toEqual([[barrel.id, 'transit', 1]])
})
