import type { Page } from 'playwright-core'
import { test as base, inject } from 'vitest'
import { startServer } from '@/server/startServer'
import { lookAtEveryScreen } from './everyScreen'
import { newHandset, openBrowser } from './handset'

export { expect } from 'vitest'

/**
 * A test that works with the application as a person does. It gets a `page` on a handset where the application was
 * never opened, and with `newPage` those of other people; the journeys of one file share a `server` and a `browser`,
 * and files run side by side. What a file needs otherwise it extends for itself: an override would reach other files.
 */
export const journey = base
  .extend('appFolder', { scope: 'file' }, () => inject('appFolder'))
  .extend('chromium', { scope: 'worker' }, inject('chromium'))
  .extend('screensSeen', { scope: 'worker' }, inject('screensSeen'))
  .extend('server', { scope: 'file' }, async ({ appFolder }, { onCleanup }) => {
    const server = await startServer({ appFolder, port: 0 })._unwrapOrThrow()
    onCleanup(server.stop)
    return server
  })
  .extend('browser', { scope: 'file' }, async ({ chromium }, { onCleanup }) => {
    const browser = await openBrowser(chromium)
    onCleanup(() => browser.close())
    return browser
  })
  // Without a service worker a first visit loads no more than its screen needs.
  .extend('serviceWorkers', 'block' as 'allow' | 'block')
  .extend('newPage', async ({ browser, server, serviceWorkers, screensSeen, task }, { onCleanup }) => {
    const opened: { page: Page; thrown: string[]; faults: string[] }[] = []
    onCleanup(async () => {
      for (const [index, { page }] of opened.entries()) {
        if (task.result?.state === 'fail') await keepPicture(page, `${task.name} ${index + 1}`)
        await page.context().close()
      }
      const thrown = opened.flatMap(({ thrown }) => thrown)
      if (thrown.length > 0) throw new Error(`The page threw an error:\n${thrown.join('\n')}`)
      const faults = opened.flatMap(({ faults }) => faults)
      if (faults.length > 0) throw new Error(`Not everybody can use what the journey saw:\n${faults.join('\n')}`)
    })
    return async () => {
      const handset = await newHandset(browser, { baseURL: server.address, serviceWorkers })
      const page = await handset.newPage()
      page.setDefaultTimeout(30_000)
      const faults = lookAtEveryScreen(page, screensSeen)
      opened.push({ page, thrown: errorsOf(page), faults })
      return page
    }
  })
  .extend('page', ({ newPage }) => newPage())

function errorsOf(page: Page): string[] {
  const thrown: string[] = []
  page.on('pageerror', error => thrown.push(error.stack ?? error.message))
  return thrown
}

async function keepPicture(page: Page, name: string) {
  const path = `dist/journeys/${name.replace(/\W+/g, '-')}.png`
  await page.screenshot({ path })
  console.log(`What the page showed at the end: ${path}`)
}
