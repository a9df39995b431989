import { mkdirSync } from 'node:fs'
import axe from 'axe-core'
import type { Locator, Page } from 'playwright-core'
import { enlargeTexts } from './enlargeTexts'
import { findMisfits } from './findMisfits'

declare global {
  interface Window {
    axe: typeof axe
  }
}

const SMALL_PHONE = { width: 360, height: 568 }

/**
 * Looks at every screen, sheet and menu once in a run, just before something on it is first pressed: can everybody use
 * it, also on a small phone and with large texts? `folder` remembers across all journeys what was looked at.
 */
export function lookAtEveryScreen(page: Page, folder: string): string[] {
  const faults: string[] = []
  beforeEachAction(page, async () => {
    const screen = await page.evaluate(nameOfScreen)
    if (screen === undefined || !isFirstLook(folder, screen)) return
    await page.evaluate(untilItStands)
    const found = [...(await findBarriers(page)), ...(await findMisfitsAtAllSizes(page))]
    faults.push(...found.map(fault => `${screen}: ${fault}`))
  })
  return faults
}

const looks = new WeakMap<Page, () => Promise<void>>()

/** Whoever presses or fills something has seen it standing still. Playwright's own handlers run while one waits, too. */
function beforeEachAction(page: Page, look: () => Promise<void>) {
  looks.set(page, look)
  const locators: Locator & { looksFirst?: true } = Object.getPrototypeOf(page.locator('body'))
  if (locators.looksFirst) return
  locators.looksFirst = true
  const { tap, fill } = locators
  const lookFrom = async (locator: Locator) => {
    await locator.click({ trial: true })
    await looks.get(locator.page())?.()
  }
  locators.tap = async function (options) {
    await lookFrom(this)
    return tap.call(this, options)
  }
  locators.fill = async function (value, options) {
    await lookFrom(this)
    return fill.call(this, value, options)
  }
}

/** Its dialogs, headings, menus and chosen tabs, or else all its texts. Nothing while the application is busy: it shows something else in a moment. */
function nameOfScreen(): string | undefined {
  const isSeen = (part: Element) => !part.closest('[inert]') && part.checkVisibility()
  const find = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen)
  // The gallery shows pieces, and no screen.
  if (location.pathname === '/kit' || find('[aria-busy=true]').length > 0) return
  const names = [
    ...find('[role=dialog], [role=alertdialog]').map(({ role }) => role),
    ...find('[role=heading], [role=menu], [role=tab][aria-selected=true]').map(part => part.textContent),
  ]
  const name = [...new Set(names)].join(', ') || document.querySelector('#root')?.textContent
  // Numbers in it change.
  return name?.replace(/\d+/g, '0')
}

/** What flashes or fades is hard to read for a moment. Spinners turn on. */
async function untilItStands() {
  const ends = ({ effect }: Animation) => effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  await Promise.allSettled(
    document
      .getAnimations()
      .filter(ends)
      .map(({ finished }) => finished),
  )
}

function isFirstLook(folder: string, screen: string): boolean {
  try {
    mkdirSync(`${folder}/${encodeURIComponent(screen).slice(0, 250)}`)
    return true
  } catch {
    return false
  }
}

/** What an accessibility engine calls critical or serious. */
async function findBarriers(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source)
  return page.evaluate(async () => {
    // What lets something shine through is faint on purpose: it can't be pressed now, or matters little.
    const isFaint = (part?: Element | null): boolean => {
      if (!part) return false
      const { opacity, color, backgroundColor } = getComputedStyle(part)
      return Number(opacity) < 1 || /, 0\.\d+\)/.test(color + backgroundColor) || isFaint(part.parentElement)
    }
    const { violations } = await window.axe.run({ resultTypes: ['violations'], preload: false, elementRef: true })
    return violations
      .filter(({ impact }) => impact === 'critical' || impact === 'serious')
      .flatMap(({ id, help, nodes }) =>
        nodes
          .filter(({ element }) => id !== 'color-contrast' || !isFaint(element))
          .map(({ html }) => `${help}: ${html}`),
      )
  })
}

async function findMisfitsAtAllSizes(page: Page): Promise<string[]> {
  const size = page.viewportSize()
  // A phone on its side, or a desk.
  if (!size || size.width > size.height) return []
  const find = async (how: string) => {
    // Until pieces that measure themselves have done so.
    await page.waitForTimeout(100)
    return (await page.evaluate(findMisfits)).map(misfit => `${how}: ${misfit}`)
  }
  await page.setViewportSize(SMALL_PHONE)
  const onSmallPhone = await find('on a small phone')
  await page.setViewportSize(size)
  await page.evaluate(enlargeTexts)
  const withLargeTexts = await find('with large texts')
  await page.evaluate(() => window.restoreTexts())
  return [...onSmallPhone, ...withLargeTexts]
}
