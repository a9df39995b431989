/*
 * Journeys that record a pickup without a network, restart the phone with a disk that was damaged
 * or is full, and then compare the server's barrels with those from before. `pickUpOffline` leaves
 * the network off and returns `changes`, which is to be called once `synchronise` has turned it on
 * again and finished.
 */
import type { RunningServer } from '@/server'
import { barrelsOf } from '../field/barrels'
import { button, findEmptyBarrels } from '../field/pickup'
import { greeting } from '../shell/signIn'
import { expect, journey } from './index'
import type { Phone } from './Phone'
import { arriveAndScan, changesSince } from './pickup'

/** A barrel that the server doesn't know to be in the driver's car. Gives what the server knows of it later. */
async function pickUpOffline(phone: Phone, server: RunningServer) {
  const [barrel] = await findEmptyBarrels(server, 1)
  // Taken before the scan, since `changes` measures against it.
  const before = await barrelsOf(server)
  await arriveAndScan(phone, barrel)
  phone.network.turnOff()
  await button(phone, 'Confirm Pickup').tap()
  // The failed attempt must be on the screen before a caller restarts the phone.
  await phone.getByText('Could not synchronize').waitFor()
  return { barrel, changes: () => changesSince(before, server) }
}

async function synchronise(phone: Phone) {
  await greeting(phone, 'Samuel').waitFor()
  phone.network.turnOn()
  await button(phone, 'At the Facility').tap()
  await phone.getByText('Barrels in my car').waitFor()
}

journey.for(['facility-data', 'entities'])(
  'what was recorded reaches the server though "%s" is damaged',
  async (database, { phone, server }) => {
    const { barrel, changes } = await pickUpOffline(phone, server)
    phone.restart(disk => disk.damage(database))
    await phone.getByText('Some data on this device is damaged').waitFor()
    await button(phone, 'Load it again').tap()
    await synchronise(phone)
    expect(await changes()).toEqual([[barrel.id, 'transit', 1]])
  },
)

journey.for(['file-data', 'events'])(
  'a driver learns that "%s" is damaged, and can go on',
  async (database, { phone, server }) => {
    const { changes } = await pickUpOffline(phone, server)
    phone.restart(disk => disk.damage(database))
    await phone.getByText(`Tapro can’t work with the file “${database}.sqlite”`).waitFor()
    await button(phone, 'Go on without them').tap()
    await synchronise(phone)
    // The pickup is lost with `events`, so the server sees no change. Without `file-data` it still
    // arrives, as one change.
    expect(await changes()).toHaveLength(database === 'events' ? 0 : 1)
  },
)

journey(
  'without room on the disk nothing is lost, and the work goes on once there is some',
  async ({ phone, server }) => {
    phone.restart(disk => {
      disk.isFull = true
    })
    await phone.getByText('The storage of this device is full').waitFor()
    phone.restart(disk => {
      disk.isFull = false
    })
    const { barrel, changes } = await pickUpOffline(phone, server)
    // The disk fills up only now, so that the application already holds a pickup which it can't
    // send.
    phone.restart(disk => {
      disk.isFull = true
    })
    await greeting(phone, 'Samuel').waitFor()
    // The steps of `synchronise`, written out because this attempt ends in a message about storage
    // and never reaches the list of barrels.
    phone.network.turnOn()
    await button(phone, 'At the Facility').tap()
    await phone.getByText('the storage of this device is full').waitFor()
    phone.restart(disk => {
      disk.isFull = false
    })
    await synchronise(phone)
    expect(await changes()).toEqual([[barrel.id, 'transit', 1]])
  },
)
