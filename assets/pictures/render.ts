/**
 * Renders every drawing of this folder to `assets/images`, once per screen density:
 * `node scripts/run.js assets/pictures/render.ts`
 */
import { mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { findChromium } from '@/scripts/chromium'

const SOURCES = 'assets/pictures'
const IMAGES = 'assets/images'
const ORIGIN = 'http://pictures.invalid/'
const DENSITIES = { 1: '', 2: '@2x', 3: '@3x' }

const sizeOf = (svg: string) => {
  const [, width, height] = /viewBox="0 0 (\d+) (\d+)"/.exec(svg) ?? []
  return { width: Number(width), height: Number(height) }
}

mkdirSync(IMAGES, { recursive: true })
const browser = await chromium.launch({ executablePath: await findChromium() })
for (const [density, suffix] of Object.entries(DENSITIES)) {
  const page = await browser.newPage({ deviceScaleFactor: Number(density) })
  // Drawings share parts by address, which the browser only follows within one origin.
  await page.route(`${ORIGIN}**`, route => {
    const body = readFileSync(`${SOURCES}/${route.request().url().slice(ORIGIN.length)}`)
    return route.fulfill({ contentType: 'image/svg+xml', body })
  })
  for (const file of readdirSync(SOURCES).filter(name => name.endsWith('.svg'))) {
    await page.setViewportSize(sizeOf(readFileSync(`${SOURCES}/${file}`, 'utf8')))
    await page.goto(ORIGIN + file)
    await page.screenshot({ path: `${IMAGES}/${file.replace('.svg', `${suffix}.png`)}`, omitBackground: true })
  }
}
await browser.close()
