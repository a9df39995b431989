/*
 * Tries the browser's SQLite driver where only a real browser can: with two tabs, a half-made file
 * pool, a full storage and a crash. The journeys act through the global object of a small page
 * built for them, and functions given to evaluate run in that page, so values from here have to be
 * passed as arguments.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium as browserType } from 'playwright-core'
import { contract } from '@/client/testing/sqliteContract'
import { journey as anyJourney, expect } from '../harness'
import { buildPage } from './buildPage'

/**
 * File scope builds the page once for all journeys here.
 */
const journey = anyJourney.extend('appFolder', { scope: 'file' }, () =>
  buildPage('e2e/databases/page.ts', 'dist/journeys/databases'),
)

journey('the engine in the browser keeps the same promises as the one in Node', async ({ page }) => {
  await page.goto('/')
  for (const promise of Object.keys(contract)) {
    await page.evaluate(name => databases.keep(name), promise)
  }
})

journey('a second tab waits for the databases and gets them when the first one closes', async ({ page }) => {
  await page.goto('/')
  await page.evaluate(() => databases.open())
  await page.evaluate(() => databases.add(1))

  const second = await page.context().newPage()
  await second.goto('/')
  await second.evaluate(() => databases.open())
  // Not awaited yet: the count gets its answer only after the first tab closes, which happens
  // further down.
  const counted = second.evaluate(() => databases.count())
  await expect.poll(() => second.title()).toBe('open elsewhere')
  await page.close()
  expect(await counted).toBe(1)
  expect(await second.title()).toBe('open here')

  // After a reload the record can come only from storage.
  await second.reload()
  await second.evaluate(() => databases.open())
  expect(await second.evaluate(() => databases.count())).toBe(1)
})

journey('a first start that was cut off leaves no lack of files', async ({ page }) => {
  await page.goto('/')
  await page.evaluate(async () => {
    const root = await navigator.storage.getDirectory()
    // Imitates a start that was stopped after its first file, in the folder where SQLite's OPFS
    // pool keeps its files. It has to be there before the driver opens.
    const pool = await root.getDirectoryHandle('.opfs-sahpool', { create: true })
    const files = await pool.getDirectoryHandle('.opaque', { create: true })
    await files.getFileHandle('the only one made', { create: true })
    databases.open()
    await databases.add(1)
  })
})

journey('a full storage is named, and nothing else is lost', async ({ page, server }) => {
  await page.goto('/')
  await page.evaluate(() => databases.open())
  await page.evaluate(() => databases.add(1))
  const devTools = await page.context().newCDPSession(page)
  // Called without a size, it lifts the limit again.
  const setQuota = (quotaSize?: number) =>
    devTools.send('Storage.overrideQuotaForOrigin', { origin: server.address, quotaSize })

  await setQuota(1_000_000)
  // A record of 5,000,000 bytes cannot fit into a quota of 1,000,000.
  const refused = page.evaluate(() => databases.add(2, 5_000_000))
  await expect(refused).rejects.toThrow('The storage of this device is full, "records.sqlite" was not written')
  await setQuota()
  await page.evaluate(() => databases.add(3))
  // Records 1 and 3 are there, the refused 2 is not.
  expect(await page.evaluate(() => databases.count())).toBe(2)
})

journey('what was answered survives a crash of the browser', async ({ chromium: executablePath, server }) => {
  // Both browsers use this folder, which is how the second finds what the first wrote.
  const profile = mkdtempSync(join(tmpdir(), 'tapro-browser-'))
  const open = async () => {
    const context = await browserType.launchPersistentContext(profile, { executablePath })
    const page = await context.newPage()
    await page.goto(server.address)
    await page.evaluate(() => databases.open())
    return { context, page }
  }

  const { context, page } = await open()
  let answered = 0
  const work = (async () => {
    // Ends only when evaluate fails because the browser is gone. A record is counted after its
    // answer, so the count never runs ahead of what was written.
    for (;;) {
      await page.evaluate(() => databases.add(1))
      answered++
    }
  })()
  // Makes sure the crash comes in the middle of steady writing.
  await expect.poll(() => answered).toBeGreaterThan(20)
  const devTools = await context.newCDPSession(page)
  // The browser may die before it answers this command, so a failure here means nothing.
  devTools.send('Browser.crash').catch(() => {})
  // Once the loop has stopped, the count is final and can be compared.
  await work.catch(() => {})

  const restarted = await open()
  const kept = await restarted.page.evaluate(() => databases.count())
  // The last one may have been written without its answer getting out.
  expect([answered, answered + 1]).toContain(kept)
  await restarted.context.close()
  rmSync(profile, { recursive: true, force: true })
})
