/*
 * Sets the pickers on the kit page by finger, by a touch or click and by key: a fill level, a
 * waiting time and a section of a drying table. Strokes are drawn in page coordinates worked out
 * from an element's box, and results are read from aria-valuetext or from the text nearby. The
 * steps build on each other, so leaving one out changes what later ones should read.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, journey } from './harness'
import { drawFinger } from './harness/drawFinger'

/** Draws a finger straight up or down, from the middle of a piece. */
const drag = async (page: Page, piece: Locator, distance: number) => {
  // Brings it into sight, and waits until nothing lies over it.
  await piece.click({ trial: true })
  const box = await piece.boundingBox()
  if (!box) throw new Error('There is nothing to drag')
  const x = box.x + box.width / 2
  const y = box.y + box.height / 2
  // Five points make it a movement and not a jump: from y 300, a distance of 100 gives 300, 325,
  // 350, 375 and 400. A negative distance goes up.
  const path = [0, 0.25, 0.5, 0.75, 1].map(part => ({ x, y: y + part * distance }))
  await drawFinger(page, path)
}

journey('a barrel’s fill level is set by finger, by a touch on a mark and by keyboard', async ({ page }) => {
  await page.goto('/kit')
  const pieces = page.getByTestId('facility')
  const slider = pieces.getByRole('slider', { name: 'Fill level' }).first()
  const level = () => slider.getAttribute('aria-valuetext')
  await slider.waitFor()
  expect(await level()).toBe('50 L')

  await drag(page, slider, 100)
  expect(await level()).toBe('36 L')
  await pieces.getByText('≈ 11.88 kg').waitFor()
  // The stroke goes far past the end of the scale, where the level stops at 1 L and not at 0.
  await drag(page, slider, 500)
  expect(await level()).toBe('1 L')

  await pieces.getByRole('button', { name: '30 L' }).first().click()
  expect(await level()).toBe('30 L')
  await slider.press('ArrowDown')
  expect(await level()).toBe('29 L')
  await slider.press('End')
  await pieces.getByText('Litres: 50').waitFor()
})

journey('the time at a farmer is turned by finger, by a touch on a row and by keyboard', async ({ page }) => {
  await page.goto('/kit')
  const pieces = page.getByTestId('facility')
  const days = pieces.getByRole('slider', { name: 'Days' })
  const hours = pieces.getByRole('slider', { name: 'Hours' })
  const told = (count: number) => pieces.getByText(`Hours waited: ${count}`, { exact: true }).waitFor()

  await drag(page, hours, -80)
  expect(await hours.getAttribute('aria-valuetext')).toBe('8')
  await told(8)
  // This spot lies one row further on, so each touch adds a day: 24 + 8 = 32 hours after the
  // click, 48 + 8 = 56 after the tap.
  await days.click({ position: { x: 20, y: 100 } })
  await told(32)
  await days.tap({ position: { x: 20, y: 100 } })
  await told(56)
  await days.press('ArrowUp')
  await told(80)
  // Sets the hours to 0 and leaves the three days, 72 hours.
  await hours.press('Home')
  await told(72)
})

journey('a section of a drying table is sized by finger, by a touch and by keyboard', async ({ page }) => {
  await page.goto('/kit')
  await page.getByTestId('facility').getByRole('button', { name: 'Choose tables' }).click()
  const sheet = page.getByRole('dialog', { name: 'Equipment' })
  const table = sheet.getByRole('checkbox', { name: '01' })
  await table.click()
  const slider = sheet.getByRole('slider', { name: '01' })
  const size = () => slider.getAttribute('aria-valuetext')
  expect(await size()).toBe('Full')

  const { x, y, width, height } = await slider.boundingBox().then(box => box ?? expect.fail('There is no slider'))
  const middle = y + height / 2
  // Turns a part from 0 to 1 into a place on the track, which leaves out 8 pixels at either end.
  // With a width of 216, a half lies 8 + 100 = 108 pixels from the left.
  const at = (part: number) => ({ x: x + 8 + part * (width - 16), y: middle })
  // The finger stops beside the mark, at 0.52, and the slider has to settle on 1/2.
  await drawFinger(page, [at(0.9), at(0.8), at(0.7), at(0.52)])
  expect(await size()).toBe('1/2')
  await page.touchscreen.tap(at(0.26).x, middle)
  expect(await size()).toBe('1/4')
  await page.mouse.click(at(0.74).x, middle)
  expect(await size()).toBe('3/4')
  // The steps are not all quarters: the next one below 3/4 is 2/3.
  await slider.press('ArrowLeft')
  expect(await size()).toBe('2/3')

  // Up and down, a finger on the slider moves the list, and the table keeps its section.
  await drawFinger(page, [at(0.2), { x: at(0.2).x, y: middle - 30 }, { x: at(0.2).x, y: middle - 90 }])
  // The stroke began at 0.2, so a slider that had followed it would no longer read 2/3.
  expect(await size()).toBe('2/3')
  // A smaller y than at the start means that the list has moved up; it may still be moving when
  // the finger is gone.
  await expect.poll(async () => (await slider.boundingBox())?.y).toBeLessThan(y)
  expect(await table.isChecked()).toBe(true)

  await sheet.getByRole('button', { name: 'Read 12' }).click()
  const last = sheet.getByRole('checkbox', { name: '12' })
  // Nothing here scrolls down to table 12, so the list itself has to bring it into sight.
  await expect.poll(async () => (await last.boundingBox())?.y).toBeLessThan(800)
})
