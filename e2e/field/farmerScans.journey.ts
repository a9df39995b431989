/*
 * Follows the scanning lists that a driver or agent opens at a farmer, for delivery, unused
 * barrels, cocoa and rejected harvests. The plan of a trip supplies barrels and plots that are
 * known to be at each farmer, and the shared helpers bring the handset to the field and open a
 * list. The journeys then check what a list refuses, what a confirmed harvest sends to the server,
 * and what happens when the work is abandoned or collides with a synchronisation. Where events or
 * exact counts are compared, the server is reset first.
 */
import type { Page } from 'playwright-core'
import type { Barrel, EntityEvent } from '@/domain'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { barrelsOf, carOf, type KnownBarrel, tap } from './barrels'
import { button, choose, noOverlay, panel, scan, total } from './pickup'
import { planTrip } from './trip'
import { atFarmer, goToField, synchronizeInField, visitFarmer } from './visit'

const card = (page: Page, words: string) => page.getByRole('button', { name: words })

/**
 * Presses the cards in the order given, as each one appears only after the one before it. It
 * returns once the panel is there and no busy dialog is left, since a tap before that may not
 * count.
 */
async function openList(page: Page, ...presses: string[]) {
  for (const words of presses) await card(page, words).tap()
  await panel(page).waitFor()
  await noOverlay(page)
}

journey('barrels that are not where or what a list is for are refused', async ({ page, server }) => {
  const barrels = await barrelsOf(server)
  const { victor, brigitte } = await planTrip(server)
  const find = (type: string, contents: string) =>
    barrels.find(({ location, contentsStatus }) => location.type === type && contentsStatus === contents) as KnownBarrel
  const car = await carOf(server, 'agent')
  const inCar = (contents: string) => car.find(({ contentsStatus }) => contentsStatus === contents) as KnownBarrel
  // A barrel at the second farmer is wrong for a list opened at the first one.
  const [atOtherFarmer] = brigitte.barrels
  const [otherCar] = await carOf(server, 'driver')
  // Each entry holds the way to a list and the barrels that it must refuse, keyed by the reason.
  // The keys serve only the error message below.
  const lists: [presses: string[], refused: Record<string, KnownBarrel | undefined>][] = [
    [
      ['Deliver Barrels'],
      {
        'with cocoa': inCar('filled'),
        'in another car': otherCar,
        'at the facility': find('facility', 'empty'),
        'delivered already': victor.barrels[0],
      },
    ],
    [['Pick Up Barrels', 'Unused barrels'], { 'in the car': inCar('empty'), 'at another farmer': atOtherFarmer }],
    [
      ['Pick Up Barrels', 'Barrels with cocoa', victor.plots[0]],
      { 'in the car': inCar('empty'), 'collected already': find('farmer', 'filled') },
    ],
    [
      ['Pick Up Barrels', 'Dirty barrels', victor.plots[0]],
      { 'in the car': inCar('dirty'), 'at another farmer': atOtherFarmer },
    ],
  ]

  await goToField(page, 'agent')
  await visitFarmer(page, 'Victor Noah')
  for (const [presses, refused] of lists) {
    await openList(page, ...presses)
    for (const [reason, barrel] of Object.entries(refused)) {
      // A barrel that the data does not contain would otherwise reach the tap as undefined.
      if (!barrel) throw new Error(`There is no barrel ${reason}`)
      await tap(page, barrel)
      // The label is part of the search, so that a dialog about another barrel cannot pass for
      // this one.
      await page
        .getByRole('dialog', { name: 'Barrel cannot be scanned now' })
        .filter({ hasText: barrel.labelNumber })
        .waitFor()
      await page.keyboard.press('Escape')
    }
    await total(page, '0 barrels').waitFor()
    // There is one screen for each press, so a list reached by three cards takes three steps back
    // to the farmer.
    for (const _press of presses) await button(page, 'Back').tap()
    await atFarmer(page).waitFor()
  }
})

journey('a harvest has the fill levels and the age that the driver told', async ({ page, server }) => {
  await server.control.reset()
  const { victor } = await planTrip(server)
  // One barrel is left at the level it is given on scanning, the other is changed by hand, so the
  // two can be told apart on the server.
  const [full, half] = victor.barrels
  await goToField(page)
  await visitFarmer(page, 'Victor Noah')
  await openList(page, 'Pick Up Barrels', 'Barrels with cocoa', victor.plots[2])
  await scan(page, half)
  // The second barrel enters the list by its label and not by NFC, and must count the same: 1 + 1
  // = 2.
  await card(page, 'Barrels at farmer').tap()
  await choose(page, full)
  await button(page, 'Select').tap()
  await total(page, '2 barrels').waitFor()
  await tap(page, half)
  await button(page, 'Change Fill Level').tap()
  await button(page, '20 L').tap()
  await button(page, 'Confirm Fill Level').tap()
  await button(page, 'Finish Pick Up').tap()
  await page.getByRole('slider', { name: 'Hours' }).press('ArrowUp')
  await button(page, 'Confirm Pickup').tap()
  await atFarmer(page).waitFor()
  await button(page, 'Generate GRN').waitFor()
  await button(page, 'Leave Farmer').tap()
  // The same words stand on the screen and in the question that opens over it. The last match is
  // the one in the question.
  await button(page, 'Leave Farmer').last().tap()
  await synchronizeInField(page)

  const collected = () => server.control.events().find(({ which }) => which === 'FarmHarvestCollected')
  // The synchronisation goes on after the helper returns, so the event is polled for and not read
  // once.
  await expect.poll(collected).toBeDefined()
  const { payload, metadata } = collected() as EntityEvent<{ harvestDate: string }>
  const age = metadata.occurredAt.toMillis() - Date.parse(payload.harvestDate)
  // The age is the time between the pickup and the harvest date, here 240 minutes. Rounding to
  // whole minutes swallows the seconds that may lie between the two.
  expect(Math.round(age / 60_000)).toBe(4 * 60)
  const barrels = await entitiesOf<Barrel>(server, 'Barrel')
  const litresIn = (known: KnownBarrel) => barrels.find(({ id }) => id === known.id)?.harvest?.volumeInLiters
  // The untouched barrel has 50 litres and the changed one 20, in the order in which they are
  // passed in.
  expect([full, half].map(litresIn)).toEqual([50, 20])
})

journey('a driver is told at once that they may not reject cocoa', async ({ page }) => {
  await goToField(page)
  await visitFarmer(page, 'Victor Noah')
  await card(page, 'Pick Up Barrels').tap()
  // The refusal must come on opening the list. That is why openList is not used, which would wait
  // for a scanning panel.
  await card(page, 'Dirty barrels').tap()
  await page.getByText('Could not save: your role is not allowed to do this').waitFor()
})

journey('an agent who thinks better of rejecting cocoa leaves without a trace', async ({ page, server }) => {
  await server.control.reset()
  const { victor } = await planTrip(server)
  await goToField(page, 'agent')
  await visitFarmer(page, 'Victor Noah')
  await openList(page, 'Pick Up Barrels', 'Dirty barrels', victor.plots[1])
  await scan(page, victor.barrels[0])
  const reason = page.getByRole('textbox', { name: 'Rejection reason' })
  // Blanks alone do not count as a reason. Leaving the field brings up the message, and the
  // confirmation stays blocked.
  await reason.fill('  ')
  await reason.blur()
  await page.getByText('This field is required.').waitFor()
  expect(await button(page, 'Confirm Pick Up').isDisabled()).toBe(true)
  await reason.fill('Mouldy beans')
  await page.evaluate(() => handset.back.press())
  // The back key of the handset asks the same question as the button does, and choosing to stay
  // keeps the scanned barrel.
  await page.getByRole('alertdialog', { name: 'Leave scanning screen?' }).waitFor()
  await button(page, 'Back to scanning').tap()
  await total(page, '1 barrel').waitFor()
  await button(page, 'Back').tap()
  await button(page, 'Leave').tap()
  await button(page, 'Back').tap()
  await card(page, 'Barrels at farmer: 4').waitFor()
  // The server was reset at the start, so an empty list proves that nothing of the abandoned
  // rejection was sent.
  expect(server.control.events()).toEqual([])
})

journey(
  'what is confirmed during a synchronisation is refused, and goes through after it',
  async ({ page, server }) => {
    await server.control.reset()
    const { emptyInCar } = await planTrip(server)
    await goToField(page, 'agent')
    let answer = () => {}
    const answered = new Promise<void>(resolve => {
      answer = resolve
    })
    // The synchronisation is held at the network until answer is called, so it is certain to be
    // running when the delivery is confirmed.
    await page.route('**/sync', route => answered.then(() => route.continue()))
    await synchronizeInField(page)
    await page.getByRole('dialog', { name: 'Synchronizing...' }).waitFor()
    // The back key leaves the dialog but not the synchronisation, which goes on while the driver
    // works.
    await page.evaluate(() => handset.back.press())
    await button(page, 'In the Field').tap()
    await visitFarmer(page, 'Victor Noah')
    await openList(page, 'Deliver Barrels')
    await scan(page, emptyInCar[0])
    await button(page, 'Confirm Delivery').tap()
    await page.getByText('Could not save: a synchronization is running, try again when it has ended').waitFor()

    answer()
    // Only the visible notice counts, as the words may also stand on a screen that is hidden.
    await page.getByText('Syncing...').filter({ visible: true }).waitFor({ state: 'detached' })
    // The refused delivery has kept its list, so the driver can confirm again without another
    // scan. The farmer then has 4 + 1 = 5 barrels.
    await total(page, '1 barrel').waitFor()
    await button(page, 'Confirm Delivery').tap()
    await atFarmer(page).waitFor()
    await card(page, '5 Barrels at farmer').waitFor()
  },
)

journey('on a wide screen the tags of a farmer’s barrels lie beside the phone', async ({ page, server }) => {
  await server.control.reset()
  await goToField(page)
  await page.setViewportSize({ width: 1280, height: 915 })
  await page.goto('/')
  const phone = page.frameLocator('iframe')
  await button(phone, 'In the Field').tap()
  await visitFarmer(phone, 'Victor Noah')
  // The list is opened step by step here, because openList takes a whole page and not the frame of
  // the phone.
  await button(phone, 'Pick Up Barrels').tap()
  await phone.getByRole('button', { name: 'Unused barrels' }).tap()
  await panel(phone).waitFor()
  await noOverlay(phone)
  await page.getByRole('button', { name: /^Tap / }).first().tap()
  await total(phone, '1 barrel').waitFor()
})
