import type { Page } from 'playwright-core'

type Spot = { x: number; y: number }

/** Draws a finger over the glass. */
export async function drawFinger(page: Page, path: readonly Spot[]) {
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: readonly Spot[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: [...touchPoints] })
  for (const [index, spot] of path.entries()) await touch(index === 0 ? 'touchStart' : 'touchMove', [spot])
  // A finger that rests before it lifts gives no swing.
  await page.waitForTimeout(150)
  await touch('touchMove', path.slice(-1))
  await touch('touchEnd', [])
}

/** Pulls the menu out, which every screen has behind its right edge. */
export const pullMenu = (page: Page) =>
  drawFinger(
    page,
    [405, 330, 255, 180, 105].map(x => ({ x, y: 500 })),
  )
