/*
 * Takes a member of staff through the printer test: a text is typed, a second printer is paired
 * and prints it, and the Back buttons lead out again. What was printed is read from handset in the
 * page, as pairs of address and text.
 */
import { button } from '../field/pickup'
import { expect, journey } from '../harness'
import { greeting, signIn } from '../shell/signIn'

journey('staff try out a printer, which then prints until they leave the test', async ({ page }) => {
  const printed = () =>
    page.evaluate(() => handset.printer.current().printed.map(({ address, text }) => [address, text]))
  const back = () => button(page, 'Back').last().tap()
  await page.goto('/')
  await signIn(page)
  await greeting(page, 'Samuel').waitFor()
  await button(page, 'Tapro').tap()

  await button(page, 'Print text').tap()
  await page.getByPlaceholder('Enter text to print...').fill('Hello\nfarmer')
  await button(page, 'Print').tap()
  await page.getByText('Label printer 1').waitFor()
  await button(page, 'Search for devices').tap()
  await button(page, 'Pair').tap()
  await page.getByRole('button', { name: 'Label printer 2' }).tap()
  await button(page, 'Print').last().tap()
  // Each line of the text has its own command, 20 further down: Hello at 5, farmer at 25. The
  // empty last entry makes the joined text end in a line break.
  const lines = ['! 0 200 200 120 1', 'SETMAG 0 0', 'LEFT', 'TEXT 7 0 0 5 Hello', 'TEXT 7 0 0 25 farmer', 'PRINT', '']
  await expect.poll(printed).toEqual([['00:07:4D:5A:10:02', lines.join('\r\n')]])

  await back()
  await button(page, 'Unpair').first().waitFor()
  await back()
  await page.getByPlaceholder('Enter text to print...').waitFor()
  await back()
  await button(page, 'Reset barrels').tap()
  await page.getByRole('alertdialog', { name: 'Barrels reset' }).waitFor()
})
