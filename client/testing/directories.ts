import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll } from 'vitest'

let made = 0

/** A new directory that is gone after the tests of the file. Its name never comes back, even if it is deleted before. */
export function makeDirectory(): string {
  const directory = mkdtempSync(join(tmpdir(), `tapro-${++made}-`))
  afterAll(() => rmSync(directory, { recursive: true, force: true }))
  return directory
}

/** The databases as they are on the disk at this moment, without the locks of the process that still has them. */
export function copyDatabases(from: string, to: string): void {
  cpSync(from, to, { recursive: true, filter: path => !/\.(lock|owner)$/.test(path) })
}
