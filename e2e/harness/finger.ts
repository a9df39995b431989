import type { Page } from 'playwright-core'

type Point = { x: number; y: number }

/** Draws a finger over the screen. */
export async function drawFinger(page: Page, from: Point, distance: Partial<Point>) {
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  const at = (part: number) => ({ x: from.x + part * (distance.x ?? 0), y: from.y + part * (distance.y ?? 0) })

  await touch('touchStart', from)
  for (const part of [0.25, 0.5, 0.75, 1]) await touch('touchMove', at(part))
  // A finger that rests before it lifts gives no swing.
  await page.waitForTimeout(150)
  await touch('touchMove', at(1))
  await touch('touchEnd')
}
