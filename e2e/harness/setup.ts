import type { TestProject } from 'vitest/node'
import { findChromium } from '@/scripts/chromium'
import { buildWeb } from '@/scripts/webBuild'

declare module 'vitest' {
  interface ProvidedContext {
    appFolder: string
    chromium: string
  }
}

/** Runs once before all journeys. */
export default async function setup(project: TestProject) {
  const [appFolder, chromium] = await Promise.all([buildWeb(), findChromium()])
  project.provide('appFolder', appFolder)
  project.provide('chromium', chromium)
}
