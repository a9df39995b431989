import type { Page } from 'playwright-core'
import type { JuteBag, JuteBagsStorage } from '@/domain'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { signIn } from '../shell/signIn'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
/** As it stands in the list of all bags, with the breaks that long numbers may take. */
const row = (page: Page, labelNumber: string) =>
  page.getByRole('button').filter({ hasText: labelNumber.replaceAll('-', '-\u200b') })

const openStorage = async (page: Page, person: string) => {
  await page.goto('/')
  await page.evaluate(() => handset.position.moveTo())
  await signIn(page, person)
  await page.getByRole('tab', { name: 'Storage' }).tap()
  await button(page, /^C 000001.*filled/).waitFor()
}

const find = async (page: Page, labelNumber: string) => {
  await button(page, 'Find Jute Bag').tap()
  await page.getByRole('textbox', { name: 'Jute Bag:' }).fill(labelNumber)
  await button(page, 'Find').tap()
  await sheet(page, 'Jute Bag').filter({ hasText: labelNumber }).waitFor()
}

journey('a bag goes from its pallet to a cocoon', async ({ page, server }) => {
  await openStorage(page, 'operator')
  await button(page, /^Pallet 01/).tap()
  await sheet(page, 'Pallet 01').getByRole('button', { name: /kg/ }).first().tap()
  const labelNumber = await sheet(page, 'Jute Bag')
    .getByText(/^\d{6}$/)
    .textContent()
  await button(page, 'Move').tap()
  await page.getByRole('radio', { name: /^C 000002/ }).tap()
  await button(page, 'Move').tap()
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  await row(page, labelNumber ?? '')
    .filter({ hasText: 'C 000002' })
    .waitFor()

  const storages = await entitiesOf<JuteBagsStorage>(server, 'JuteBagsStorage')
  const whereabouts = async () => {
    const bag = (await entitiesOf<JuteBag>(server, 'JuteBag')).find(other => other.labelNumber === labelNumber)
    return storages.find(({ id }) => id === bag?.storageId)?.labelNumber
  }
  await expect.poll(whereabouts).toBe('000002')
})

journey('a bag is found by its cable tie, and goes where a code is scanned', async ({ page }) => {
  await openStorage(page, 'operator')
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
  const scan = async (kind: 'Bag' | 'Storage', label: string) => {
    await button(page, 'Scan QR code').tap()
    const read = page.evaluate(
      async ([kind, label]) => {
        const [code] = await handset.codes.findCodes(kind, label)
        return handset.codes.showCode(code?.text ?? '')
      },
      [kind, label] as const,
    )
    expect(await read).toBe('taken')
  }

  await button(page, 'Find Jute Bag').tap()
  await scan('Storage', '000002')
  await sheet(page, 'Find Jute Bag').getByText('Invalid QR Code').waitFor()
  await scan('Bag', '240326')
  await sheet(page, 'Jute Bag').getByText('240326').waitFor()

  await button(page, 'Move').tap()
  await scan('Storage', 'B2')
  await page.getByRole('tab', { name: 'Grid Cell', selected: true }).waitFor()
  await page.getByRole('radio', { name: 'B2', checked: true }).waitFor()
  await button(page, 'Move').tap()
  await row(page, '240326').filter({ hasText: 'B2' }).waitFor()
})

journey('a torn bag is mended, torn again and thrown away', async ({ page }) => {
  await openStorage(page, 'operator')
  await page.getByRole('radio', { name: 'Jute Bags' }).tap()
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
  await row(page, '240327').getByRole('img').waitFor({ state: 'detached' })
  await reportDamage()
  await resolve('Discard Jute Bag')
  await page.getByRole('radio', { name: 'Discarded' }).tap()
  await row(page, '240327').filter({ hasText: 'Discarded' }).waitFor()
  expect(await page.getByText('Could not save').count()).toBe(0)
})
