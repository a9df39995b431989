/*
 * Checks that a scanned GRN code leads to its note, which can then be printed again. Codes are
 * built from a note's id and shown through handset, and a printed label is recognised by the id in
 * its text. The first journey shows codes that must be refused and then those of two signed notes.
 * The second prints an old note while the screen of a newly signed one is still open.
 */
import type { Page } from 'playwright-core'
import { type Farmer, type Grn, GrnId, Money, QrCodeParser } from '@/domain'
import { button, noOverlay } from '../field/pickup'
import { goToField, visitFarmer } from '../field/visit'
import { expect, journey } from '../harness'
import { pullMenu } from '../harness/drawFinger'
import { entitiesOf } from '../harness/entitiesOf'
import { signIn } from '../shell/signIn'
import { agreeOnPrice, findWaitingFarmer, newNotesOf, printedLabels, sign } from './notes'

const openScanner = async (page: Page) => {
  await pullMenu(page)
  await button(page, 'Scan GRN QR Code').tap()
  await page.getByText('Point the camera at the code on a GRN').waitFor()
  await noOverlay(page)
}
/**
 * Amounts count hundredths, so 450_000 stands for 4500 XAF. Any id will do, so a well-formed code
 * can name a note that does not exist.
 */
const codeOf = (grnId: string) =>
  QrCodeParser.build({ qrCodeType: 'grn', grnId, pricePerDryKg: new Money('XAF', 450_000) })
const show = (page: Page, code: string) => page.evaluate(text => handset.codes.showCode(text), code)

journey('the hub finds a note by its printed code, and prints it again', async ({ page, server }) => {
  const farmers = await entitiesOf<Farmer>(server, 'Farmer')
  const signed = (await entitiesOf<Grn>(server, 'Grn')).filter(({ signature }) => signature)
  // The data must hold at least two signed notes; the cast does not check that.
  const [first, second] = signed as [Grn, Grn]
  const nameOf = ({ farmerId }: Grn) => farmers.find(({ id }) => id === farmerId)?.name.last ?? ''

  await page.goto('/')
  await signIn(page, 'operator')
  await button(page, 'Menu').waitFor()
  await noOverlay(page)
  await openScanner(page)
  const refused = [
    ['001234', 'This QR code is not a GRN'],
    [codeOf(first.id).replace('4500', '9500'), 'Invalid QR Code'],
    [codeOf(GrnId.generate()), 'No such GRN on this device'],
  ] as const
  // The scanner stays open after a refusal, so the codes follow each other without opening it
  // again.
  for (const [code, reason] of refused) {
    await show(page, code)
    await page.getByText(reason).waitFor()
  }

  for (const note of [first, second]) {
    await show(page, codeOf(note.id))
    await page.getByText(nameOf(note)).first().waitFor()
    await button(page, 'Print GRN').tap()
    await page.getByText('Printed', { exact: true }).waitFor()
    expect((await printedLabels(page)).at(-1)).toContain(note.id)
    // Finding a note leaves the scanner, so it has to be opened again for the second one.
    if (note === first) await openScanner(page)
  }
})

journey('an old note is printed while the screen of a new one is still open', async ({ page, server }) => {
  const old = (await entitiesOf<Grn>(server, 'Grn')).find(({ signature }) => signature) as Grn
  const farmer = await findWaitingFarmer(server)
  await goToField(page)
  await visitFarmer(page, farmer.name)
  await agreeOnPrice(page, '1500')
  await sign(page)
  await page.getByText('Printed', { exact: true }).waitFor()

  await openScanner(page)
  await show(page, codeOf(old.id))
  await button(page, 'Print GRN').tap()
  // Counts labels, because the text "Printed" may still be there from the new note. Signing
  // printed the first label, so the old note makes two.
  await expect.poll(async () => (await printedLabels(page)).length).toBe(2)
  const [newLabel, oldLabel] = await printedLabels(page)
  expect(oldLabel).toContain(old.id)
  const [note, ...others] = await newNotesOf(server, farmer)
  // Printing the old note again must not add a note.
  expect(others).toEqual([])
  expect(newLabel).toContain(note?.id)
})
