import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import type { TestProject } from 'vitest/node'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'

declare module 'vitest' {
  interface ProvidedContext {
    appFolder: string
    chromium: string
    /** A folder that names the screens that some journey has had a look at. */
    screensSeen: string
  }
}

/** Runs once before all journeys. */
export default async function setup(project: TestProject) {
  const [appFolder, chromium] = await Promise.all([buildWeb(), findChromium()])
  project.provide('appFolder', appFolder)
  project.provide('chromium', chromium)
  const screensSeen = mkdtempSync(`${tmpdir()}/tapro-screens-`)
  project.provide('screensSeen', screensSeen)
  return () => rmSync(screensSeen, { recursive: true })
}
