/*
 * Follows picked up barrels from the phone to the server, across restarts and lost connections.
 * Both journeys note the barrels' state beforehand and compare it with the server's afterwards.
 */
import { barrelsOf } from '../field/barrels'
import { button, findEmptyBarrels } from '../field/pickup'
import { greeting } from '../shell/signIn'
import { expect, journey } from './index'
import { arriveAndScan, changesSince } from './pickup'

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

    // Off before the restart, so the greeting and the time of the last synchronization can come
    // only from what the phone kept.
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
  // The pickup exists on the phone alone so far.
  expect(await changesSince(before, server)).toEqual([])

  phone.restart()
  await greeting(phone, 'Samuel').waitFor()
  phone.network.turnOn()
  await button(phone, 'At the Facility').tap()
  await phone.getByText('Barrels in my car').waitFor()
  // Exactly one event: the pickup kept over the restart was neither lost nor sent twice.
  expect(await changesSince(before, server)).toEqual([[barrel.id, 'transit', 1]])
})
