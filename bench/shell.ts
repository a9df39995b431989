import type { Page } from 'playwright-core'
import { newHandset, openBrowser } from '@/e2e/harness/handset'
import { signIn } from '@/e2e/shell/signIn'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'
import { startServer } from '@/server/startServer'
import { type Measurement, median } from './measurement'

const RUNS = 7
const FORM = 'Log in'
const HOME = 'Where are you now?'
/** Whoever was here before waits this long until the application looks for a session. The figure leaves it out. */
const SESSION_WAIT_MS = 2000

/** From the page's opening to the first screen that a person can use. */
export async function measureShell(): Promise<Measurement[]> {
  const server = await startServer({ appFolder: await buildWeb(), port: 0, seed: 'staff' })._unwrapOrThrow()
  const browser = await openBrowser(await findChromium())
  const toForm: number[] = []
  const toHome: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers: 'block' })
    const page = await handset.newPage()
    await page.addInitScript(noteWhenShown, [FORM, HOME])
    await page.goto('/')
    toForm.push(await timeOf(page, FORM))
    await signIn(page)
    await timeOf(page, HOME)
    await page.reload()
    toHome.push((await timeOf(page, HOME)) - SESSION_WAIT_MS)
    await handset.close()
  }
  await browser.close()
  await server.stop()
  return [
    { name: 'first visit to the sign-in form', figure: median(toForm), unit: 'ms' },
    { name: 'signed-in start to the home, less its wait of 2 s', figure: median(toHome), unit: 'ms' },
  ]
}

/** Runs in the page, where nothing lies between the drawing and the clock. */
function noteWhenShown(texts: string[]) {
  const note = () => {
    for (const text of texts)
      if (performance.getEntriesByName(text).length === 0 && document.body?.textContent?.includes(text))
        performance.mark(text)
  }
  new MutationObserver(note).observe(document, { childList: true, subtree: true })
}

async function timeOf(page: Page, text: string): Promise<number> {
  const shown = await page.waitForFunction(name => performance.getEntriesByName(name)[0]?.startTime, text)
  return (await shown.jsonValue()) ?? Number.NaN
}
