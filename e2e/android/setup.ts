import type { TestProject } from 'vitest/node'
import { buildAndroidBundle } from '@/scripts/androidBundle'

declare module 'vitest' {
  interface ProvidedContext {
    androidBundle: string
  }
}

/** Runs once before all journeys on Android. */
export default async function setup(project: TestProject) {
  project.provide('androidBundle', await buildAndroidBundle())
  // The server has the interface alone.
  project.provide('appFolder', '')
}
