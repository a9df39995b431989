/*
 * Takes delivered barrels in at the hub, by weight when they hold a harvest and by a question when
 * they do not. The journeys tap tags and answer what the page asks, then read harvests and barrels
 * back from the server. What counts there is how a harvest is divided by an escalation, and which
 * contents and place a barrel ends up with.
 */
import type { Page } from 'playwright-core'
import { barrelsOf, type KnownBarrel, tap } from '../field/barrels'
import { button, noOverlay, panel, scan, total } from '../field/pickup'
import { expect, journey } from '../harness'
import { harvestsOf, openCard, openHubWork } from './harvests'
import { checkIn, findDelivered, openScale, weigh } from './scale'

/**
 * The button opens a menu whose entry has the same name, so the two are told apart by their role.
 * The reason ticked here is the one stored with the harvest.
 */
const escalate = async (page: Page, reason: string) => {
  await button(page, 'Escalate Barrel').tap()
  await page.getByRole('menuitem', { name: 'Escalate Barrel' }).tap()
  await page.getByRole('checkbox', { name: reason }).tap()
  await button(page, 'Escalate').tap()
}

journey('an operator weighs a harvest, and has a doubt about one barrel', async ({ page, server }) => {
  const harvest = await findDelivered(server, 3)
  // Belongs to a different harvest, so its tag must be refused while this one is being weighed.
  const stranger = (await findDelivered(server, 2)).barrels[0]
  const [first, odd, last] = harvest.barrels
  if (!first || !odd || !last || !stranger) throw new Error('The harvests have other barrels')
  await openScale(page, /3 barrels/)
  await tap(page, stranger)
  await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
  await page.keyboard.press('Escape')

  await weigh(page, first, '41,25')
  // The next lid is read while the scale is still looked at.
  await tap(page, odd)
  await button(page, 'Confirm').tap()
  await weigh(page, odd, '40')
  await escalate(page, 'Weight mismatch')
  // A weight of 1 is too low to be accepted. Cancelling leaves the barrel unweighed, so the total
  // stays at two, the escalated barrel included, and the barrel can be weighed afresh.
  await weigh(page, last, '1')
  expect(await button(page, 'Confirm').isDisabled()).toBe(true)
  await button(page, 'Cancel').tap()
  await total(page, '2 barrels').last().waitFor()
  await weigh(page, last, '39')
  await button(page, 'Confirm').tap()
  // The tag of a barrel that was weighed already leads to a change of its weight and not to a
  // second entry.
  await tap(page, last)
  await button(page, 'Change Weight').tap()
  await page.getByRole('textbox', { name: 'Gross:' }).fill('38.5')
  await button(page, 'Confirm').tap()
  await checkIn(page)

  const harvests = await harvestsOf(server)
  // Found through the barrel, because the doubtful one no longer belongs to the harvest it came
  // with.
  const harvestOf = ({ id }: KnownBarrel) => harvests.find(({ barrels }) => barrels.some(barrel => barrel.id === id))
  expect(harvestOf(first)).toMatchObject({ id: harvest.id, status: 'awaiting-quality-control' })
  // `toMatchObject` wants arrays of equal length, so this also proves that the doubtful barrel has
  // left the harvest.
  expect(harvestOf(last)).toMatchObject({ id: harvest.id, barrels: [{ id: first.id }, { id: last.id }] })
  expect(harvestOf(odd)).toMatchObject({ status: 'escalated', escalationReason: 'Weight mismatch' })
})

journey('a harvest whose only barrel is damaged is escalated as a whole', async ({ page, server }) => {
  const { id, barrels } = await findDelivered(server, 1)
  await openScale(page, /1 barrel/)
  await weigh(page, barrels[0] as KnownBarrel, '20')
  await escalate(page, 'Damaged barrel')
  await checkIn(page)
  // With a single barrel nothing is split off: the harvest keeps its id and is escalated itself.
  const escalated = (await harvestsOf(server)).find(harvest => harvest.id === id)
  expect(escalated).toMatchObject({ status: 'escalated', escalationReason: 'Damaged barrel' })
})

journey(
  'a barrel known as dirty is taken for an empty one, and an empty one for dirty until it is washed',
  async ({ page, server }) => {
    const waiting = (await barrelsOf(server)).filter(({ locationStatus }) => locationStatus === 'awaiting-checkin')
    const dirty = waiting.find(({ contentsStatus }) => contentsStatus === 'dirty')
    const empty = waiting.find(({ contentsStatus }) => contentsStatus === 'empty')
    if (!dirty || !empty) throw new Error('No dirty and no empty barrel await their check-in')
    const placeOf = async ({ id }: KnownBarrel) => {
      const barrel = (await barrelsOf(server)).find(other => other.id === id)
      return [barrel?.contentsStatus, barrel?.locationStatus]
    }
    // Cancels the question once before answering it, to show that a refused question leaves the
    // barrel free to be tapped again.
    const checkInAs = async (card: RegExp, barrel: KnownBarrel, answer: string) => {
      await openCard(page, card)
      await tap(page, barrel)
      await button(page, 'Cancel').tap()
      await tap(page, barrel)
      await button(page, answer).tap()
      await panel(page).filter({ hasText: barrel.labelNumber }).waitFor()
      await button(page, 'Confirm Check In').tap()
      await page.getByText('Which barrels do you want to check in?').waitFor()
      await noOverlay(page)
    }

    await openHubWork(page, 'operator', /Need to be checked in/)
    await checkInAs(/Unused barrels/, dirty, 'Scan as Empty')
    await checkInAs(/Need to be cleaned/, empty, 'Scan as Dirty')
    // The answer outweighs what was known before: the dirty barrel becomes empty and available,
    // the empty one dirty and due for cleaning.
    expect(await Promise.all([placeOf(dirty), placeOf(empty)])).toEqual([
      ['empty', 'available'],
      ['dirty', 'awaiting-cleaning'],
    ])

    await button(page, 'Back').last().tap()
    await openCard(page, /Need to be cleaned/)
    await button(page, 'Mark as clean').tap()
    await panel(page).waitFor()
    await noOverlay(page)
    // This barrel was dirty at the start but has been taken for empty, so there is nothing to wash
    // and its tag is refused.
    await tap(page, dirty)
    await page.getByRole('dialog', { name: 'Barrel cannot be scanned now' }).waitFor()
    await page.keyboard.press('Escape')
    await scan(page, empty)
    await button(page, 'Mark as Clean').tap()
    await page.getByRole('tab', { name: 'Barrels' }).waitFor()
    expect(await placeOf(empty)).toEqual(['empty', 'available'])
  },
)
