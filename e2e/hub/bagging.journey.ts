/*
 * Takes batches through bagging as an operator does on the page, while the server's control makes
 * the changes that come from elsewhere. Each journey starts with a reset and a batch of one grade,
 * then works through the sheets with the small helpers below. What the page shows is checked
 * first, and the entities are then read from the server to see what was really recorded. The
 * weights build on each other, so a changed step or different test data shifts the totals after
 * it.
 */
import type { Page } from 'playwright-core'
import type { Batch, JuteBag } from '@/domain'
import type { RunningServer } from '@/server'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { entitiesOf } from '../harness/entitiesOf'
import { batchesOf, chooseInMenu, findBatch, openBatch } from './batches'

const OPERATOR = 'operator@tapro.example'

/**
 * Without `exact`, "Jute Bag" would also match the sheets "Add Jute Bag" and "Jute Bags".
 */
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true })
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })
/**
 * The text must match whole, so the weight needs both its decimals: "0.00", not "0".
 */
const weighed = (page: Page, kilograms: string) => page.getByText(`${kilograms} kg weighed`, { exact: true })

/** On a new day: a batch is bagged only once. */
const findBagging = async (server: RunningServer, grade: Batch['grade']) => {
  // The journeys of this file share one server. The first leaves its premium batch at 82.90 kg,
  // while the second counts on the weights from before.
  await server.control.reset()
  return findBatch(server, 'bagging', grade)
}
/**
 * Reads from the server and not from the page; undefined where no bag has this number.
 */
const bagOf = async (server: RunningServer, labelNumber: string) =>
  (await entitiesOf<JuteBag>(server, 'JuteBag')).find(bag => bag.labelNumber === labelNumber)

const scanTie = async (page: Page, code: string) => {
  await sheet(page, 'Scan Cable Tie Tag').waitFor()
  // The function runs in the page, where `handset` lives, so the code has to be handed in as an
  // argument.
  await page.evaluate(text => handset.codes.showCode(text), code)
}
const addByTie = async (page: Page, code: string) => {
  await button(page, 'Add Jute Bag').tap()
  await scanTie(page, code)
}
const find = async (page: Page, labelNumber: string) => {
  await button(page, 'Find Jute Bag').tap()
  await field(page, 'Jute Bag:').fill(labelNumber)
  await button(page, 'Find').tap()
  await sheet(page, 'Jute Bag').waitFor()
}
/**
 * The button beneath a sheet can have the same label, as "Add Jute Bag" does, so the last one is
 * pressed. This waits only for the sheet to go, which it also does when saving is refused: whoever
 * calls it checks the outcome.
 */
const submit = async (page: Page, label: string) => {
  await button(page, label).last().tap()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await noOverlay(page)
}

journey('two batches share a bag that the first one only half fills', async ({ page, server }) => {
  const batch = await findBagging(server, 'premium')
  // A second batch is needed at bagging. One from a drying table whose smell is already recorded
  // is moved there on the server, without the page.
  const dried = (await batchesOf(server)).find(
    ({ location, currentMetrics }) => location.type === 'drying-table' && currentMetrics?.smell,
  )
  if (!dried) throw new Error('No batch is dry')
  const change = { email: OPERATOR, entityId: dried.id, which: 'BatchMovedToBagging' }
  await server.control.change(change)._unwrapOrThrow()

  await openBatch(page, 'operator', batch)
  await weighed(page, '72.90').waitFor()
  await addByTie(page, '240328')
  // It holds the batch already, so it opens; it is sealed, so nothing more goes in.
  await button(page, 'Unseal').waitFor()
  await button(page, 'Close').tap()
  await addByTie(page, '240320')
  await page.getByText('Cannot add harvest to the jute bag: it is not being filled any more').waitFor()
  // The refusal leaves the scanning sheet open, so the next tie is shown without pressing "Add
  // Jute Bag" again.
  const tie = await page.evaluate(async () => (await handset.codes.findCodes('Tie'))[0]?.text ?? '')
  await scanTie(page, tie)
  await page.getByRole('radio', { name: 'Weigh Later' }).tap()
  await submit(page, 'Add Jute Bag')
  await page.getByRole('button', { name: /Unweighed\s*1/ }).waitFor()

  // Zeros in front of the number make no difference: the same bag opens, and its missing weight
  // brings the total from 72.90 to 82.90 kg.
  await addByTie(page, `000${tie}`)
  await field(page, 'This batch:').fill('10')
  await submit(page, 'Update')
  await weighed(page, '82.90').waitFor()

  await button(page, 'Back').last().tap()
  await chooseInMenu(page, 'Scan QR Code')
  await page.evaluate(code => handset.codes.showCode(code), `Batch:${dried.id}`)
  // The total counts the share of this batch only, so the 10 kg of the other one don't show.
  await weighed(page, '0.00').waitFor()
  await noOverlay(page)
  await addByTie(page, tie)
  // A comma works as the decimal sign, too.
  await field(page, 'This batch:').fill('5,25')
  await page.getByRole('switch', { name: 'Seal' }).tap()
  await submit(page, 'Add')
  await weighed(page, '5.25').waitFor()
  // 10 kg of the first batch and 5.25 kg of the second make 15,250 grams, with the batches in the
  // order they went in.
  expect(await bagOf(server, tie)).toMatchObject({
    status: 'sealed',
    totalWeightInGrams: 15_250,
    batchIds: [batch.id, dried.id],
  })
})

journey(
  'a batch is finished once its torn bag is gone, with the weights as they are then',
  async ({ page, server }) => {
    const batch = await findBagging(server, 'premium')
    await openBatch(page, 'operator', batch)
    await find(page, '240329')
    await button(page, 'More').last().tap()
    await page.getByRole('menuitem', { name: 'Report Damage' }).tap()
    await field(page, 'Damage description:').fill('Torn')
    await submit(page, 'Report')

    // The weight is recorded, and then the seal refused.
    await find(page, '240329')
    await field(page, 'This batch:').fill('20')
    await page.getByRole('switch', { name: 'Seal' }).tap()
    await submit(page, 'Update')
    await page.getByText('Could not save: the jute bag is damaged, resolve that first').waitFor()
    await weighed(page, '70.60').waitFor()
    expect(await button(page, 'Finish Bagging').isDisabled()).toBe(true)

    await page.getByRole('button', { name: /Total\s*2/ }).tap()
    await sheet(page, 'Jute Bags')
      .getByRole('button', { name: /240329/ })
      .tap()
    await button(page, 'Resolve').tap()
    await submit(page, 'Discard Jute Bag')
    // The discarded bag takes its 20 kg along: 70.60 - 20 = 50.60, all of it in bag 240328.
    await weighed(page, '50.60').waitFor()
    await find(page, '240328')
    await button(page, 'Move').tap()
    await page.getByRole('radio', { name: /^C 000002/ }).tap()
    await submit(page, 'Move')

    await button(page, 'Record').tap()
    await field(page, 'Foreign matter weight:').fill('3')
    await submit(page, 'Record')
    await page.getByText('3.00 kg', { exact: true }).waitFor()
    // Replaces on the server the 3 kg just recorded on the page, so the sheet for finishing has to
    // start with 5.
    const payload = { foreignMatterWeightInGrams: 5_000 }
    const change = { email: OPERATOR, entityId: batch.id, which: 'BatchBaggedTotalsPrerecorded', payload }
    await server.control.change(change)._unwrapOrThrow()

    await button(page, 'Finish Bagging').tap()
    const finish = sheet(page, 'Finish Bagging')
    await finish.getByText('50.60 kg', { exact: true }).waitFor()
    expect(await field(page, 'Foreign matter weight:').inputValue()).toBe('5')
    // The weight of the defective beans is still empty.
    expect(await button(page, 'Confirm').isDisabled()).toBe(true)
    await field(page, 'Defective beans weight:').fill('0,5')
    // A colleague opens a bag once more, and the total may change.
    const reopened = (await bagOf(server, '240328'))?.id ?? ''
    await server.control.change({ email: OPERATOR, entityId: reopened, which: 'JuteBagUnsealed' })._unwrapOrThrow()
    await submit(page, 'Confirm')
    await page.getByText('Could not save: Some jute bags are not sealed').waitFor()
    // Sealed with the same 50.60 kg as before, so the total to confirm stays as it was.
    const sealing = { which: 'JuteBagSealed', payload: { totalWeightInGrams: 50_600 } }
    await server.control.change({ email: OPERATOR, entityId: reopened, ...sealing })._unwrapOrThrow()
    await find(page, '240328')
    await button(page, 'Close').tap()

    await button(page, 'Finish Bagging').tap()
    // The refused attempt closed the sheet, and what was typed there has to be typed again.
    await field(page, 'Defective beans weight:').fill('0,5')
    // Nobody has touched the other weight here.
    const newer = { foreignMatterWeightInGrams: 6_000, defectiveBeansWeightInGrams: 1_000 }
    await server.control.change({ ...change, payload: newer })._unwrapOrThrow()
    await submit(page, 'Confirm')
    await page.getByText('Bagged', { exact: true }).waitFor()
    // The untouched field follows the newer 6 kg, while the typed 0.5 kg wins over the newer 1 kg.
    expect((await entitiesOf<Batch>(server, 'Batch')).find(({ id }) => id === batch.id)?.baggedTotals).toEqual({
      totalDryWeightInGrams: 50_600,
      foreignMatterWeightInGrams: 6_000,
      defectiveBeansWeightInGrams: 500,
    })
  },
)

journey('domestic cocoa goes into plastic bags, whose numbers the server gives', async ({ page, server }) => {
  const batch = await findBagging(server, 'domestic')
  await openBatch(page, 'operator', batch)
  const add = async () => {
    await button(page, 'Add Jute Bag').tap()
    await sheet(page, 'Add Jute Bag').waitFor()
  }
  // Meant for one request only: nothing takes the trouble away, and the second "Continue" gets its
  // number.
  server.control.troubles.add({ path: '/batch-sequences/', status: 503 })
  await add()
  await button(page, 'Continue').tap()
  await page.getByText('Could not get a number for the container').waitFor()
  expect(await page.getByRole('dialog').count()).toBe(0)

  await add()
  await button(page, 'Continue').tap()
  await field(page, 'Total Weight:').fill('12')
  // Read before submitting, since the number stands on the sheet that closes then.
  const labelNumber = await sheet(page, 'Add Jute Bag')
    .getByText(new RegExp(`^${batch.labelNumber}-\\d{3}$`))
    .textContent()
  await submit(page, 'Add Jute Bag')
  await weighed(page, '36.50').waitFor()
  // Nobody pressed "Seal" here: the new plastic bag is sealed as soon as it is added.
  expect(await bagOf(server, labelNumber ?? '')).toMatchObject({ juteBagType: 'plastic', status: 'sealed' })
  // The older bag, 001, is still open and holds the batch back until it is sealed below.
  expect(await button(page, 'Finish Bagging').isDisabled()).toBe(true)

  await add()
  await page.getByRole('radio', { name: 'Existing' }).tap()
  await page.getByRole('radio', { name: /001/ }).tap()
  await button(page, 'Select').tap()
  await page.getByRole('switch', { name: 'Seal' }).tap()
  await submit(page, 'Update')
  // `isEnabled` looks just once, and the button may follow a moment after the sheet has gone.
  await expect.poll(() => button(page, 'Finish Bagging').isEnabled()).toBe(true)
})
