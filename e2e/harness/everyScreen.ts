import { existsSync, mkdirSync } from 'node:fs'
import axe from 'axe-core'
import type { Locator, Page } from 'playwright-core'
import { enlargeTexts } from './enlargeTexts'
import { findMisfits } from './findMisfits'
import { keepPlaces } from './keepPlaces'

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
  const placeOf = (screen: string) => `${folder}/${encodeURIComponent(screen).slice(0, 250)}`
  looks.set(page, async found => {
    await found.waitFor()
    const shown = await page.evaluate(nameOfScreen)
    if (shown !== undefined && existsSync(placeOf(shown))) return
    // Whoever presses or fills something has seen it standing still.
    await found.click({ trial: true })
    const screen = await page.evaluate(nameOfScreen)
    if (screen === undefined || !isFirst(placeOf(screen))) return
    const barriers = await findBarriers(page)
    const misfits = await findMisfitsAtAllSizes(page)
    faults.push(...[...barriers, ...misfits].map(fault => `${screen}: ${fault}`))
  })
  lookBeforeActions(page.locator('body'))
  return faults
}

/** Only one journey of all makes the folder. */
function isFirst(place: string): boolean {
  try {
    mkdirSync(place)
    return true
  } catch {
    return false
  }
}

const looks = new WeakMap<Page, (found: Locator) => Promise<void>>()

/** Playwright's own handlers run while one waits, too. */
function lookBeforeActions(anyLocator: Locator) {
  const locators: Locator & { looksFirst?: true } = Object.getPrototypeOf(anyLocator)
  if (locators.looksFirst) return
  locators.looksFirst = true
  const { tap, fill } = locators
  locators.tap = async function (options) {
    await looks.get(this.page())?.(this)
    return tap.call(this, options)
  }
  locators.fill = async function (value, options) {
    await looks.get(this.page())?.(this)
    return fill.call(this, value, options)
  }
}

/** Its dialogs, headings, menus and chosen tabs, or else all its texts. Nothing while the application is busy: it shows something else in a moment. */
function nameOfScreen(): string | undefined {
  const isSeen = (part: Element) => !part.closest('[inert]') && part.checkVisibility()
  const find = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen)
  // The gallery shows pieces, and no screen.
  if (location.pathname === '/kit' || find('[aria-busy=true]').length > 0) return
  const titleOf = (dialog: Element) => document.getElementById(dialog.getAttribute('aria-labelledby') ?? '') ?? dialog
  const names = [
    ...find('[role=dialog], [role=alertdialog]').map(dialog => dialog.ariaLabel ?? titleOf(dialog).textContent),
    ...find('[role=heading], [role=menu], [role=tab][aria-selected=true]').map(part => part.textContent),
  ]
  const name = [...new Set(names)].join(', ') || document.querySelector('#root')?.textContent
  // Numbers in it change.
  return name?.replace(/\d+/g, '0')
}

/**
 * What flashes or fades is hard to read for a moment, and what measures itself moves once more. Three frames without a
 * change are enough, also on a busy machine. Spinners turn on.
 */
async function untilItStands() {
  const ends = ({ effect }: Animation) => effect?.getComputedTiming().endTime !== Number.POSITIVE_INFINITY
  let quietFrames = 0
  const observer = new MutationObserver(() => {
    quietFrames = 0
  })
  observer.observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
  for (let frame = 0; frame < 60 && quietFrames < 3; frame++) {
    await Promise.allSettled(
      document
        .getAnimations()
        .filter(ends)
        .map(({ finished }) => finished),
    )
    quietFrames++
    await new Promise(requestAnimationFrame)
    await new Promise(resolve => setTimeout(resolve))
  }
  observer.disconnect()
}

/** What an accessibility engine calls critical or serious. */
async function findBarriers(page: Page): Promise<string[]> {
  await page.evaluate(untilItStands)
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

/** There, texts and fields in a row keep their width until they are told to shrink. In a browser they always do. */
const LIKE_ANDROID = ':where([dir=auto]) { flex-shrink: 0; min-width: 0; max-width: 100% }'

async function findMisfitsAtAllSizes(page: Page): Promise<string[]> {
  const size = page.viewportSize()
  // A phone on its side, or a desk.
  if (!size || size.width > size.height) return []
  const find = async (how: string) => {
    await page.evaluate(untilItStands)
    const misfits = await page.evaluate(findMisfits)
    if (misfits.length === 0) return []
    const path = `dist/journeys/misfit-${Date.now()}.png`
    await page.screenshot({ path })
    return misfits.map(misfit => `${how}: ${misfit} (${path})`)
  }
  const goBack = await page.evaluateHandle(keepPlaces)
  const likeAndroid = await page.addStyleTag({ content: LIKE_ANDROID })
  await page.setViewportSize(SMALL_PHONE)
  const onSmallPhone = await find('on a small phone')
  await page.setViewportSize(size)
  const restoreTexts = await page.evaluateHandle(enlargeTexts)
  const withLargeTexts = await find('with large texts')
  await restoreTexts.evaluate(restore => restore())
  await likeAndroid.evaluate((style: Element) => style.remove())
  // A list knows how long it is once its rows have been measured again.
  await page.evaluate(untilItStands)
  await goBack.evaluate(restore => restore())
  return [...onSmallPhone, ...withLargeTexts]
}
