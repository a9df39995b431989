/*
 * Shows what a driver sees when a barrel can't be had: held by somebody else, lost after it was
 * listed, recorded first by another driver, or asked for without a network. The server's controls
 * play the other person, and each journey ends with a scan or pickup that works, to show that the
 * refusal leaves the driver able to go on.
 */
import { journey } from '../harness'
import { tap } from './barrels'
import { arriveAtFacility, button, findEmptyBarrels, inUse, openPickup, scan, total } from './pickup'

journey('a barrel in the hands of somebody else is refused until they let go', async ({ page, server }) => {
  const [barrel] = await findEmptyBarrels(server, 1)
  await arriveAtFacility(page)
  await openPickup(page)

  server.control.holdLocks([barrel.id])
  await tap(page, barrel)
  await inUse(page, barrel).waitFor()
  // Closes the message before the barrel is tried again.
  await page.keyboard.press('Escape')
  // The 0 ends the hold, so the same barrel can now be scanned.
  server.control.holdLocks([barrel.id], 0)
  await scan(page, barrel)
})

journey('a listed barrel that was lost to somebody else is the one that is named', async ({ page, server }) => {
  const [lost, next] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  await openPickup(page)
  await scan(page, lost)

  await server.control.reset()
  // The phone still lists this barrel while the server now has it in other hands.
  server.control.holdLocks([lost.id])
  await tap(page, next)
  // Touching the second barrel brings up the first one's name, since that is the one in the way.
  await inUse(page, lost).waitFor()
  await page.keyboard.press('Escape')
  // Touching a barrel that is already listed offers to take it off.
  await tap(page, lost)
  await button(page, 'Unscan').tap()
  await total(page, '0 barrels').waitFor()
  await scan(page, next)
  await total(page, '1 barrel').waitFor()
})

journey(
  'a driver learns that somebody else recorded a barrel first, and takes the others',
  async ({ page, server }) => {
    const [taken, mine] = await findEmptyBarrels(server, 2)
    await arriveAtFacility(page)
    await openPickup(page)
    await scan(page, taken, mine)
    const which = 'BarrelPickedUpFromPickupZone'
    // Happens behind the phone's back, so the refusal comes only with the confirmation.
    await server.control.change({ email: 'second-driver@tapro.example', entityId: taken.id, which })

    await button(page, 'Confirm Pickup').tap()
    const refusal = page.getByRole('dialog', { name: 'Barrel cannot be scanned now' })
    await refusal.filter({ hasText: taken.labelNumber }).waitFor()
    await page.keyboard.press('Escape')
    await button(page, 'Unscan').tap()
    // Of the two barrels one was taken off, so the second attempt picks up 1.
    await button(page, 'Confirm Pickup').tap()
    await page.getByRole('heading', { name: '1 Barrel Picked Up' }).waitFor()
  },
)

journey('without a network the driver learns why a barrel does not join', async ({ page, server }) => {
  const [barrel] = await findEmptyBarrels(server, 1)
  await arriveAtFacility(page)
  await openPickup(page)
  await page.evaluate(() => handset.network.turnOff())
  await tap(page, barrel)
  await page.getByText('No internet connection').waitFor()
  // The refused barrel must not have been counted.
  await total(page, '0 barrels').waitFor()
  await page.evaluate(() => handset.network.turnOn())
  await scan(page, barrel)
})
