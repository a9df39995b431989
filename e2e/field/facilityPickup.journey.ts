/*
 * Drives the loading of barrels at the facility: scanning, unscanning, confirming and leaving.
 * Most journeys pick empty barrels from the server's data, open the pickup list and then disturb
 * it with late news, a lost position, a rival or a slow download. What they look for is that the
 * list on the screen and the data on the server still agree afterwards. Helpers that look for
 * empty barrels also reset the server, so they have to run before the handset signs in.
 */
import { expect, journey } from '../harness'
import { greeting } from '../shell/signIn'
import { barrelsOf, canBePickedUp, type KnownBarrel, tap } from './barrels'
import { arriveAtFacility, button, findEmptyBarrels, noOverlay, openPickup, scan, total } from './pickup'

journey('a driver loads barrels, changes their mind about one, and drives off', async ({ page, server }) => {
  // Kept as it was before the trip, because the versions are compared with it at the end.
  const before = await barrelsOf(server)
  const [a, b, c, d] = before.filter(canBePickedUp) as [KnownBarrel, KnownBarrel, KnownBarrel, KnownBarrel]
  const atFarmer = before.find(({ location }) => location.type === 'farmer') as KnownBarrel
  await arriveAtFacility(page)
  await openPickup(page)

  await scan(page, a, b)
  // Nothing is awaited for this bare uid. The taps after it show that the reader goes on working.
  await page.evaluate(() => handset.nfc.tap({ uid: '04c0ffee' }))
  await tap(page, atFarmer)
  await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
  await page.keyboard.press('Escape')
  await scan(page, c, d)
  // A second tap on a barrel that is in the list offers to take it out again, which leaves 4 - 1 =
  // 3.
  await tap(page, b)
  await button(page, 'Unscan').tap()
  await total(page, '3 barrels').waitFor()

  // In a hurry, until something is seen to happen.
  await button(page, 'Confirm Pickup').evaluate((confirm: HTMLElement) => {
    // A click every 20 ms for two seconds makes about a hundred, far more than a person could. It
    // runs inside the page, so that no wait of the test driver slows it down.
    const pressing = setInterval(() => confirm.click(), 20)
    // The id of the interval goes to clearInterval as its argument, as setTimeout passes on what
    // follows the delay.
    setTimeout(clearInterval, 2_000, pressing)
  })
  await page.getByRole('heading', { name: '3 Barrels Picked Up' }).waitFor()
  expect(await page.getByText('Could not save: ').count()).toBe(0)
  const changed = (await barrelsOf(server)).filter(
    ({ id, entityVersion }) => before.find(barrel => barrel.id === id)?.entityVersion !== entityVersion,
  )
  // The right side is not sorted, so this relies on the server listing barrels by ascending label.
  expect(changed.map(({ labelNumber }) => labelNumber).sort()).toEqual([a, c, d].map(({ labelNumber }) => labelNumber))
  // A version that rose by exactly one shows that the many clicks saved a single pickup. A second
  // save would have raised it by two.
  expect(changed.map(({ entityVersion, location }) => [entityVersion, location.type])).toEqual(
    [a, c, d].map(barrel => [barrel.entityVersion + 1, 'transit']),
  )

  await button(page, 'Leave the facility').tap()
  await greeting(page, 'Samuel').waitFor()
  // The screens of the trip are closed, not stacked up.
  expect(await page.getByText('Barrels deliveries status:').count()).toBe(0)
  await button(page, 'At the Facility').tap()
  await button(page, 'Return Barrels').waitFor()
  await noOverlay(page)
  await button(page, 'Leave').tap()
  await greeting(page, 'Samuel').waitFor()
})

journey('NFC that is off is switched on in the settings, and reading begins', async ({ page, server }) => {
  const [barrel] = await findEmptyBarrels(server, 1)
  await arriveAtFacility(page)
  await page.evaluate(() => handset.nfc.turnOff())
  await openPickup(page)
  await page.getByRole('alertdialog', { name: 'NFC is not enabled' }).waitFor()
  await button(page, 'Open Settings').tap()
  // The wait runs in the page and leaves time for NFC to come on after the settings were opened.
  // The scan after it succeeds only if reading has begun by itself.
  await page.evaluate(() => new Promise(resolve => setTimeout(resolve, 5_000)))
  await scan(page, barrel)
})

journey('no barrel is judged by what the handset knew before the news', async ({ page, server }) => {
  const [bad, good] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  // The damage is reported after the handset has arrived, so what it holds about this barrel is
  // out of date. The slowed synchronisation then keeps it so while the barrel is tapped.
  await server.control.change({ email: 'operator@tapro.example', entityId: bad.id, which: 'BarrelDamaged' })
  server.control.troubles.add({ path: '/sync', lateByMs: 2_000 })
  await button(page, 'Pick Up Barrels').tap()
  // This tap falls before the news, so it must lead neither to an entry nor to a verdict. The same
  // tap is judged once the news is in.
  await tap(page, bad)
  await noOverlay(page)
  await total(page, '0 barrels').waitFor()

  await tap(page, bad)
  await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
  await page.keyboard.press('Escape')
  await scan(page, good)
})

journey('only the barrels that nobody else took count as picked up', async ({ page, server }) => {
  const [taken, free] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  // Without a position the confirmation waits at the search for satellites, which holds the pickup
  // open long enough for somebody else to take one of the barrels.
  await page.evaluate(() => handset.position.lose())
  await openPickup(page)
  await scan(page, taken, free)
  await button(page, 'Confirm Pickup').tap()
  await page.getByRole('dialog', { name: 'Finding satellites...' }).waitFor()
  // By then the handset has had its news.
  await page.waitForTimeout(1_000)
  const pickup = { email: 'agent@tapro.example', entityId: taken.id, which: 'BarrelPickedUpFromPickupZone' }
  // Unwrapping makes the journey fail here if the rival pickup is refused, and not later at a
  // puzzling count.
  await server.control.change(pickup)._unwrapOrThrow()
  await page.evaluate(() => handset.position.moveTo())

  // Of two barrels one was lost to the other agent, so one change is reported lost and the heading
  // counts 2 - 1 = 1.
  await page.getByText('1 change lost').waitFor()
  await button(page, 'Continue').tap()
  await page.getByRole('heading', { name: '1 Barrel Picked Up' }).waitFor()
})

journey('a list is not thrown away by accident, and the next visit begins anew', async ({ page, server }) => {
  const [barrel, another] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  await openPickup(page)
  await scan(page, barrel)
  const isKeptAwake = () => page.evaluate(() => handset.display.isKeptAwake())
  expect(await isKeptAwake()).toBe(true)
  await page.goBack()
  await button(page, 'Back to scanning').tap()
  await total(page, '1 barrel').waitFor()
  // The attempt to lock the barrel from elsewhere reports it as busy, so staying on the list has
  // kept the lock.
  expect(server.control.holdLocks([barrel.id]).busy).toEqual([barrel.id])

  await button(page, 'Back').tap()
  await button(page, 'Leave').tap()
  await noOverlay(page)
  expect(await isKeptAwake()).toBe(false)
  await openPickup(page)
  await total(page, '0 barrels').waitFor()
  // The barrel of the abandoned list can be scanned again, so leaving it does not block the next
  // visit.
  await scan(page, another, barrel)
})

journey('a trip that begins late takes nobody away from the next list', async ({ page, server }) => {
  const [barrel, another] = await findEmptyBarrels(server, 2)
  await arriveAtFacility(page)
  await openPickup(page)
  await scan(page, barrel)
  await button(page, 'Confirm Pickup').tap()
  // The executor of a promise runs at once, so the real function is in place before anything calls
  // this one.
  let answer = () => {}
  const answered = new Promise<void>(resolve => {
    answer = resolve
  })
  // Requests for files are held until answer is called, which keeps the start of the trip pending
  // behind its loading dialog.
  await page.route('**/files/**', route => answered.then(() => route.continue()))
  await button(page, 'Leave the facility').tap()
  await page.getByRole('dialog', { name: 'Loading...' }).waitFor()
  await page.goBack()
  await openPickup(page)
  await scan(page, another)

  answer()
  // The trip that was left now gets its files. Two seconds give it the chance to move the driver
  // away, and the total shows that it did not.
  await page.waitForTimeout(2_000)
  await total(page, '1 barrel').waitFor()
})

journey('on a wide screen tags lie beside the phone, for people who know no label', async ({ page, server }) => {
  await server.control.reset()
  await arriveAtFacility(page)
  await page.setViewportSize({ width: 1280, height: 915 })
  // Loaded again after the resize, the page shows the phone in a frame. What belongs to the
  // handset is therefore looked up in the frame, and the tags in the page around it.
  await page.goto('/')
  const phone = page.frameLocator('iframe')
  await button(phone, 'At the Facility').tap()
  await openPickup(phone)
  await page.getByRole('button', { name: /^Tap / }).first().tap()
  await total(phone, '1 barrel').waitFor()
})
