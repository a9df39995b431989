/*
 * Follows single jute bags through the hub's storage screen: moved out of a pallet, found by a
 * scanned or typed label, reported as damaged and discarded, or refused by a full cocoon. The
 * journeys share openStorage, which leaves them on a loaded Storage tab, and then work through
 * sheets until the row of the bag shows its new state. Bags 240326 and 240327 are named outright,
 * so the server's data must hold them. The first journey does not rest on the screen alone and
 * looks the bag up on the server as well.
 */
import type { Page } from 'playwright-core'
import type { JuteBagsStorage } from '@/domain'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { button, findFullCocoon, juteBagsOf, openTab, row, scanCode, sheet } from './juteBags'

const openStorage = async (page: Page, person: string) => {
  await openTab(page, person, 'Storage')
  // Waits for a storage that is shown as filled, so that later taps do not meet a list that is
  // still loading.
  await button(page, /^C 000001.*filled/).waitFor()
}

const find = async (page: Page, labelNumber: string) => {
  await button(page, 'Find Jute Bag').tap()
  await page.getByRole('textbox', { name: 'Jute Bag:' }).fill(labelNumber)
  await button(page, 'Find').tap()
  // Filters by the label, so a sheet that shows another bag does not end the wait.
  await sheet(page, 'Jute Bag').filter({ hasText: labelNumber }).waitFor()
}

journey('a bag goes from its pallet to a cocoon', async ({ page, server }) => {
  await openStorage(page, 'operator')
  await button(page, /^Pallet 01/).tap()
  await sheet(page, 'Pallet 01').getByRole('button', { name: /kg/ }).first().tap()
  // The bag is whichever comes first on the pallet, so its label is read from the sheet, as the
  // text of exactly six digits.
  const labelNumber = await sheet(page, 'Jute Bag')
    .getByText(/^\d{6}$/)
    .textContent()
  await button(page, 'Move').tap()
  await page.getByRole('radio', { name: /^C 000002/ }).tap()
  // The same name serves twice: the first Move opens the choice of a place, this one confirms it.
  await button(page, 'Move').tap()
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  await row(page, labelNumber ?? '')
    .filter({ hasText: 'C 000002' })
    .waitFor()

  // One reading of the storages is enough, as only their ids and labels are used; whereabouts
  // reads the bags anew at each poll.
  const storages = await entitiesOf<JuteBagsStorage>(server, 'JuteBagsStorage')
  const whereabouts = async () => {
    const bag = (await juteBagsOf(server)).find(other => other.labelNumber === labelNumber)
    return storages.find(({ id }) => id === bag?.storageId)?.labelNumber
  }
  // The row on the screen does not prove that the server has the move yet, hence the poll.
  await expect.poll(whereabouts).toBe('000002')
})

journey('a bag is found by its cable tie, and goes where a code is scanned', async ({ page }) => {
  await openStorage(page, 'operator')
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  await button(page, 'Find Jute Bag').tap()
  // A storage's code is refused where a bag is asked for, and the sheet stays open for the next
  // scan.
  await scanCode(page, 'Storage', '000002')
  await sheet(page, 'Find Jute Bag').getByText('Invalid QR Code').waitFor()
  await scanCode(page, 'Bag', '240326')
  await sheet(page, 'Jute Bag').getByText('240326').waitFor()

  await button(page, 'Move').tap()
  await scanCode(page, 'Storage', 'B2')
  // The scan alone turns to this tab and checks B2; the bag goes there only with the Move that
  // follows.
  await page.getByRole('tab', { name: 'Grid Cell', selected: true }).waitFor()
  await page.getByRole('radio', { name: 'B2', checked: true }).waitFor()
  await button(page, 'Move').tap()
  await row(page, '240326').filter({ hasText: 'B2' }).waitFor()
})

journey('a torn bag is mended, torn again and thrown away', async ({ page }) => {
  await openStorage(page, 'operator')
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  // Ends when the row carries the damage mark, which leaves the list ready for resolve to tap that
  // row.
  const reportDamage = async () => {
    await find(page, '240327')
    await button(page, 'More').tap()
    await page.getByRole('menuitem', { name: 'Report Damage' }).tap()
    await page.getByRole('textbox', { name: 'Damage description:' }).fill('Torn at the seam')
    await button(page, 'Report').tap()
    await row(page, '240327').getByRole('img', { name: 'Damage reported' }).waitFor()
  }
  const resolve = async (answer: string) => {
    await row(page, '240327').tap()
    await sheet(page, 'Jute Bag')
      .getByText(/^Damage reported .* by .*:$/)
      .waitFor()
    await button(page, 'Resolve').tap()
    await button(page, answer).tap()
  }

  await reportDamage()
  await resolve('Mark as Fixed')
  // Without this wait, the mark of the first report could satisfy the second reportDamage before
  // anything was reported.
  await row(page, '240327').getByRole('img').waitFor({ state: 'detached' })
  await reportDamage()
  await resolve('Discard Jute Bag')
  await page.getByRole('radio', { name: 'Discarded' }).tap()
  await row(page, '240327').filter({ hasText: 'Discarded' }).waitFor()
  // A count is taken at once, without waiting, so it comes last, when the row has shown the final
  // state.
  expect(await page.getByText('Could not save').count()).toBe(0)
})

journey('a bag is found by its written label too, and finds no room in a full cocoon', async ({ page, server }) => {
  const plastic = (await juteBagsOf(server)).find(({ juteBagType }) => juteBagType === 'plastic')
  const full = await findFullCocoon(server)
  await openStorage(page, 'operator')
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  await find(page, plastic?.labelNumber ?? '')
  await page.keyboard.press('Escape')

  // Stops short of the confirming Move, so that the caller can look for a refusal or confirm the
  // place.
  const moveTo = async (storage: string) => {
    await find(page, '240326')
    await button(page, 'Move').tap()
    await scanCode(page, 'Storage', storage)
  }
  await moveTo(full.labelNumber)
  await sheet(page, 'Move').getByText(`Cannot move to C ${full.labelNumber}`).waitFor()
  // The refusal leaves the sheet open, and another place can be chosen in it.
  await page.getByRole('tab', { name: 'Greenhouse' }).tap()
  await button(page, 'Move').tap()
  await row(page, '240326').filter({ hasText: 'Greenhouse' }).waitFor()
  await moveTo('B1')
  await button(page, 'Move').tap()
  await row(page, '240326').filter({ hasText: 'B1' }).waitFor()
})
