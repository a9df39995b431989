import type { Page } from 'playwright-core'
import { type Farmer, type Grn, GrnId, Money, QrCodeParser } from '@/domain'
import { button, noOverlay } from '../field/pickup'
import { expect, journey } from '../harness'
import { drawFinger } from '../harness/drawFinger'
import { entitiesOf } from '../harness/entitiesOf'
import { signIn } from '../shell/signIn'
import { printedLabels } from './notes'

const openScanner = async (page: Page) => {
  // From the right edge, on any screen.
  await drawFinger(
    page,
    [408, 380, 250, 100].map(x => ({ x, y: 500 })),
  )
  await button(page, 'Scan GRN QR Code').tap()
  await page.getByText('Point the camera at the code on a GRN').waitFor()
  await noOverlay(page)
}
const show = (page: Page, code: string) => page.evaluate(text => handset.codes.showCode(text), code)

journey('the hub finds a note by its printed code, and prints it again', async ({ page, server }) => {
  const farmers = await entitiesOf<Farmer>(server, 'Farmer')
  const signed = (await entitiesOf<Grn>(server, 'Grn')).filter(({ signature }) => signature)
  const price = new Money('XAF', 450_000)
  const codeOf = (grnId: string) => QrCodeParser.build({ qrCodeType: 'grn', grnId, pricePerDryKg: price })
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
    // The print screen stays open meanwhile.
    if (note === first) await openScanner(page)
  }
})
