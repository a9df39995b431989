/*
 * Checks the list of shipments when reading fails, and the making of a new shipment under a double
 * press. The first journey breaks the page's store before each read and mends it before each
 * retry, to see that a failure is shown as one. The second compares what was typed with what the
 * server keeps.
 */
import { noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { breakStore } from '../harness/breakStore'
import { signIn } from '../shell/signIn'
import { button, openTab, shipmentsOf } from './juteBags'

journey('shipments that could not be read are never taken for others, or for none', async ({ page }) => {
  await page.goto('/')
  await signIn(page, 'operator')
  await page.getByText(/Barrels On Site/).waitFor()
  await noOverlay(page)

  const mend = await breakStore(page, 'createdAt')
  await page.getByRole('tab', { name: 'Shipment' }).tap()
  await page.getByText('Failed to load the list').waitFor()
  await mend()
  await button(page, 'Retry').tap()
  // The s flag lets the dots run over line breaks in the card's name.
  const open = button(page, /^Douala, second lorry.*2\.07 T.*Premium.*40 jute bags$/s)
  await open.waitFor()

  const mendAgain = await breakStore(page, 'createdAt')
  await page.getByRole('radio', { name: 'Finished' }).tap()
  await page.getByText('Failed to load the list').waitFor()
  // The shipments in progress were on the page a moment ago and must not stand in for the finished
  // ones.
  expect(await open.count()).toBe(0)
  await mendAgain()
  await button(page, 'Retry').tap()
  await button(page, /^Kribi.*0 jute bags$/s).waitFor()

  await page.getByRole('radio', { name: 'Domestic' }).tap()
  // Only a read that worked may say that there is nothing here.
  await page.getByText('There are no shipments here yet').waitFor()
  await page.getByRole('radio', { name: 'In Progress' }).tap()
  // The chosen grade survives the change from finished to in progress.
  expect(await page.getByRole('radio', { name: 'Domestic', checked: true }).count()).toBe(1)
})

journey('a shipment that is created by a double press is one, and opens', async ({ page, server }) => {
  await openTab(page, 'operator', 'Shipment')
  await button(page, 'New Shipment').tap()
  const create = button(page, 'Create Shipment')
  await page.getByRole('textbox', { name: 'Title' }).fill('   ')
  expect(await create.isDisabled()).toBe(true)
  await page.getByRole('textbox', { name: 'Title' }).fill(' To the mill ')
  await page.getByRole('radio', { name: 'Domestic' }).tap()
  await page.getByRole('textbox', { name: 'Notes' }).fill(' \n ')
  await noOverlay(page)
  // Both clicks happen within one call in the page, closer together than two taps sent from here
  // could be.
  await create.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })

  await page.getByRole('heading', { name: 'Shipment Progress' }).waitFor()
  await page.getByText('To the mill', { exact: true }).waitFor()
  await noOverlay(page)
  const created = (await shipmentsOf(server)).filter(({ title }) => title.includes('mill'))
  // One entry proves that the second click made nothing; the title arrives trimmed, and notes of
  // mere blanks become empty.
  expect(created).toMatchObject([{ title: 'To the mill', grade: 'domestic', notes: '', status: 'preparing' }])

  await button(page, 'Back').last().tap()
  await button(page, /^To the mill/).waitFor()
})
