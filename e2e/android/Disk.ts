import { mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { resolve } from 'node:path'

/** What a handset keeps while the application is closed. */
export class Disk {
  readonly preferences = new Map<string, string>()
  readonly credentials = new Map<string, string>()
  readonly databases: string

  constructor() {
    mkdirSync('dist/journeys', { recursive: true })
    this.databases = mkdtempSync(resolve('dist/journeys/android-'))
  }

  erase() {
    rmSync(this.databases, { recursive: true, force: true })
  }
}
