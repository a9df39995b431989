/*
 * Checks that a service worker starts the application without a network, and that a new build
 * takes over only when no other window uses the old one. Both journeys begin with a visit that
 * waits for the worker. The second then swaps the server for one with a renewed build, which is
 * told apart by its title.
 */
import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { addServiceWorker } from '@/scripts/webBuild'
import { startServer } from '@/server/startServer'
import { journey as anyJourney, expect } from './harness'

/**
 * Without service workers, the wait for ready in firstVisit would never end.
 */
const journey = anyJourney.extend('serviceWorkers', 'allow')

const signInForm = (page: Page) => page.getByRole('button', { name: 'Log in' })

async function firstVisit(page: Page) {
  await page.goto('/')
  await page.evaluate(() => navigator.serviceWorker.ready)
}

journey('after the first visit the application starts without a network, at any address', async ({ page }) => {
  await firstVisit(page)
  await page.context().setOffline(true)

  await page.goto('/some/screen')
  await signInForm(page).waitFor()
})

journey(
  'an update takes over at the next start, but not while another window is at work',
  async ({ appFolder, page, server }) => {
    await firstVisit(page)
    const atWork = await page.context().newPage()
    await atWork.goto('/')

    await server.stop()
    // Keeps the port, because a service worker belongs to one origin, and another port would be
    // another origin.
    const renewed = await startServer({
      appFolder: renewedBuild(appFolder),
      port: Number(new URL(server.address).port),
    })._unwrapOrThrow()
    await page.evaluate(async () => (await navigator.serviceWorker.ready).update())
    // A worker is waiting when it is installed but an older one still serves open windows.
    await expect.poll(() => page.evaluate(async () => !!(await navigator.serviceWorker.ready).waiting)).toBe(true)
    await page.reload()
    expect(await page.title()).toBe('Tapro')

    await atWork.close()
    await page.reload()
    await expect.poll(() => page.title()).toBe('Tapro, renewed')
    await signInForm(page).waitFor()
    await renewed.stop()
  },
)

/** The same application with another title. */
function renewedBuild(appFolder: string): string {
  const folder = 'dist/journeys/renewed'
  rmSync(folder, { recursive: true, force: true })
  cpSync(appFolder, folder, { recursive: true })
  rmSync(`${folder}/service-worker.js`)
  const page = readFileSync(`${folder}/index.html`, 'utf8')
  writeFileSync(`${folder}/index.html`, page.replace('<title>Tapro', '<title>Tapro, renewed'))
  // Comes last, so that the new worker is made for the page with the changed title.
  addServiceWorker(folder)
  return folder
}
