/*
 * Plays the return of barrels from a driver's car to the facility through the real screens, and
 * checks the outcome against the server's data. The car's load is read from the server first, so
 * that the journeys know which barrels to tap and which must remain. One journey also strips data
 * out of the synchronisation and another breaks the handset's store, to show that a return and a
 * count still behave sensibly then.
 */
import { expect, journey } from '../harness'
import { breakStore } from '../harness/breakStore'
import { barrelsOf, carOf, type KnownBarrel, tap } from './barrels'
import { arriveAtFacility, button, noOverlay, panel, scan, total } from './pickup'
import { returnCocoa } from './trip'

journey(
  'a driver returns empty barrels, with a question about the others, and those that were signed for',
  async ({ page, server }) => {
    const inCar = await carOf(server, 'second-driver')
    // Dirty barrels count as empty here, since anything that is not filled goes through the list
    // of unused barrels.
    const [a, b, c, d] = inCar.filter(({ contentsStatus }) => contentsStatus !== 'filled') as KnownBarrel[]
    const filled = inCar.find(({ contentsStatus }) => contentsStatus === 'filled')
    // The headings below carry fixed numbers, so a car with another load should stop the journey
    // here with a clear message and not later at a missing text.
    if (!a || !b || !c || !d || !filled) throw new Error('The car of the second driver is not loaded as it was')
    await arriveAtFacility(page, 'second-driver')
    await button(page, 'Return Barrels').tap()
    await page.getByRole('button', { name: 'Unused barrels' }).tap()
    await panel(page).waitFor()
    await noOverlay(page)

    // A barrel with cocoa is refused by the list of unused barrels. The dialog has to be closed
    // before the next tap.
    await tap(page, filled)
    await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
    await page.keyboard.press('Escape')
    await scan(page, a, b)
    await button(page, 'Confirm Return').tap()
    // Four barrels without cocoa are in the car and two are scanned, so 4 - 2 = 2 are asked about.
    // After the third the question comes again, in the singular.
    await page.getByRole('heading', { name: 'There are 2 more empty barrels left in your car' }).waitFor()
    await button(page, 'Back to Scanning').tap()
    await scan(page, c)
    await total(page, '3 barrels').waitFor()
    await button(page, 'Confirm Return').tap()
    await page.getByRole('heading', { name: 'There is 1 more empty barrel left in your car' }).waitFor()
    await button(page, 'Finish Delivery').tap()

    await page.getByRole('button', { name: 'Barrels with cocoa' }).tap()
    await noOverlay(page)
    const [all, note] = [page.getByRole('checkbox', { name: 'Confirm all' }), page.getByRole('checkbox').last()]
    await all.tap()
    expect(await note.isChecked()).toBe(true)
    // The two boxes follow each other: ticking the one for all ticks the note, and unticking the
    // note clears the one for all and blocks the confirmation.
    await note.tap()
    expect(await all.isChecked()).toBe(false)
    expect(await button(page, 'Confirm Return').isDisabled()).toBe(true)
    await note.tap()
    await button(page, 'Confirm Return').tap()

    await page.getByRole('button', { name: 'Unused barrels' }).waitFor()
    // The cocoa card must disappear although a filled barrel is still in the car, because that
    // barrel has no note to hand over.
    await page.getByRole('button', { name: 'Barrels with cocoa' }).waitFor({ state: 'detached' })
    const places = new Map((await barrelsOf(server)).map(({ id, locationStatus }) => [id, locationStatus]))
    const stayed = inCar.filter(({ id }) => places.get(id) !== 'awaiting-checkin')
    const unsigned = inCar.filter(({ contentsStatus }) => contentsStatus === 'filled').at(-1)
    // Two barrels stay behind: the one left out on purpose after the question, and the last filled
    // one of the car, which no signed note covers. Both sides are sorted because only the set of
    // ids matters.
    expect(stayed.map(({ id }) => id).sort()).toEqual([d.id, unsigned?.id].sort())
  },
)

journey('cocoa can be handed over although its note never reached the handset', async ({ page, server }) => {
  await server.control.reset()
  // Each entry of the answer is itself a JSON text, so the notes can be dropped by a search in the
  // text. The rest of the answer passes unchanged.
  await page.route('**/sync', async route => {
    const response = await route.fetch()
    const answer = await response.json()
    const data = answer.data.filter((text: string) => !text.includes('"entityType":"Grn"'))
    await route.fulfill({ response, json: { ...answer, data } })
  })
  await arriveAtFacility(page, 'second-driver')
  await returnCocoa(page)
  await page.getByRole('button', { name: 'Unused barrels' }).waitFor()
  // One filled barrel stays in the car, the same number as when the handset does know the note.
  expect(
    (await carOf(server, 'second-driver')).filter(({ contentsStatus }) => contentsStatus === 'filled'),
  ).toHaveLength(1)
})

journey('a car that could not be counted is not taken for an empty one', async ({ page }) => {
  await arriveAtFacility(page, 'agent')
  await button(page, 'Return Barrels').tap()
  // The store is broken while the return screen is open, so that going back forces a count that
  // fails.
  const mend = await breakStore(page, 'contentsStatus')
  await button(page, 'Back').tap()
  await noOverlay(page)
  await button(page, 'Return Barrels').waitFor()
  // The exact name matters: without a count the button must show no number at all, not a zero.
  // Once the store is mended, a refresh brings the 7 back.
  await page.getByRole('button', { name: 'Barrels in my car', exact: true }).waitFor()
  await mend()
  await button(page, 'Refresh').tap()
  await page.getByRole('button', { name: '7 Barrels in my car' }).waitFor()
})
