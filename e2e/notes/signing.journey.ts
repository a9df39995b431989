/*
 * Takes a farmer from an agreed price through the signature to a printed label, and follows the
 * resulting note to the server. The first journey changes a fill level, turns the phone between
 * two signatures, and prints first without and then with a printer. The second reloads the page in
 * the middle of printing. Both synchronize before they expect exactly one new note.
 */
import { drawPrintedLabel, readPrintedCodes } from '@/app/components/printing/testing/printedLabels'
import { QrCodeParser } from '@/domain'
import { button } from '../field/pickup'
import { goToField, synchronizeInField, visitFarmer } from '../field/visit'
import { expect, journey } from '../harness'
import { applicationIsThere } from '../shell/signIn'
import { agreeOnPrice, findWaitingFarmer, newNotesOf, printedLabels, sign, signUpright } from './notes'

journey('a farmer signs for what is in the barrels, and gets that sum on paper', async ({ page, server }) => {
  const farmer = await findWaitingFarmer(server)
  await goToField(page)
  await visitFarmer(page, farmer.name)
  await button(page, 'Generate GRN').tap()
  await page.getByRole('button', { name: /50 L/ }).tap()
  await button(page, 'Change Fill Level').tap()
  await button(page, '40 L').tap()
  await button(page, 'Confirm Fill Level').tap()
  // At 0.33 kg a litre, 40 litres come to 13.20 kg.
  await page.getByText('≈ 13.20 kg').waitFor()
  await button(page, 'Back').tap()

  // With no device the print after signing must fail, which shows that the note can still be
  // printed later.
  await page.evaluate(() => handset.printer.change({ devices: [] }))
  const total = await agreeOnPrice(page, '1500.5')
  await signUpright(page)
  await page.setViewportSize({ width: 915, height: 412 })
  // Turning the phone clears the upright signature. Until the button is disabled again, sign would
  // take the old drawing for its own and draw nothing.
  await expect.poll(() => button(page, 'Print GRN').isDisabled(), { message: 'nothing is left on it' }).toBe(true)
  await sign(page)
  await page.getByText('Could not print: No printer is paired with this device').waitFor()
  const printer = { address: '00:07:4D:5A:10:03', name: 'Borrowed', isPaired: true }
  // The function runs in the page and cannot see the test's variables, so the printer is passed as
  // an argument.
  await page.evaluate(device => handset.printer.change({ devices: [device] }), printer)
  await button(page, 'Print Again').tap()
  await page.getByText('Printed', { exact: true }).waitFor()
  await page.evaluate(() => handset.back.press())

  await button(page, 'View GRN').tap()
  const totalText = `${total.toFixed(2)} XAF`
  await page.getByText(totalText, { exact: true }).waitFor()
  const [label = '', ...others] = await printedLabels(page)
  expect(others).toEqual([])
  expect(label).toContain(`^FD${totalText}^FS`)
  await button(page, 'Back').tap()
  await button(page, 'Leave Farmer').tap()
  await synchronizeInField(page)

  await expect.poll(() => newNotesOf(server, farmer)).toHaveLength(1)
  // Draws the label and reads the code back from the picture, so the check covers what a scanner
  // would see and not only the text that was sent.
  const [code = ''] = await readPrintedCodes(await drawPrintedLabel(label))
  const [note] = await newNotesOf(server, farmer)
  // The price of 1500.5 XAF is 150_050 in hundredths.
  expect(QrCodeParser.parse(code)._unwrapOrThrow()).toMatchObject({
    grnId: note?.id,
    pricePerDryKg: { amount: 150_050 },
  })
})

journey('a handset that dies while it prints keeps the one note', async ({ page, server }) => {
  // An earlier journey may have used up the waiting farmer, and findWaitingFarmer throws when
  // there is none.
  await server.control.reset()
  const farmer = await findWaitingFarmer(server)
  await goToField(page)
  await visitFarmer(page, farmer.name)
  await agreeOnPrice(page, '1500')
  // A minute leaves ample time to reload while the print is still under way.
  await page.evaluate(() => handset.printer.change({ delayMs: 60_000 }))
  await sign(page)
  await page.getByText('Printing...').waitFor()
  await page.reload()
  await applicationIsThere(page)

  // A delay that outlasted the reload would hold up the next print too.
  await page.evaluate(() => handset.printer.change({ delayMs: 0 }))
  await button(page, 'In the Field').tap()
  await visitFarmer(page, farmer.name)
  await button(page, 'View GRN').tap()
  await button(page, 'Print GRN').tap()
  await page.getByText('Printed', { exact: true }).waitFor()
  expect(await printedLabels(page)).toHaveLength(1)
  await button(page, 'Continue').tap()
  await button(page, 'Back').tap()
  await button(page, 'Leave Farmer').tap()
  await synchronizeInField(page)
  await expect.poll(() => newNotesOf(server, farmer)).toHaveLength(1)
})
