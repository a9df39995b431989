import type { Locator, Page } from 'playwright-core'
import { expect, journey } from './harness'
import { drawFinger } from './harness/drawFinger'

/** Draws a finger straight up or down, from the middle of a piece. */
const drag = async (page: Page, piece: Locator, distance: number) => {
  await piece.scrollIntoViewIfNeeded()
  const box = await piece.boundingBox()
  if (!box) throw new Error('There is nothing to drag')
  const x = box.x + box.width / 2
  const y = box.y + box.height / 2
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
  await days.click({ position: { x: 20, y: 100 } })
  await told(32)
  await days.tap({ position: { x: 20, y: 100 } })
  await told(56)
  await days.press('ArrowUp')
  await told(80)
  await hours.press('Home')
  await told(72)
})
