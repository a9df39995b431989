import { mkdirSync, mkdtempSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'

/** What a handset keeps while the application is closed. */
export class Disk {
  readonly preferences = new Map<string, string>()
  readonly credentials = new Map<string, string>()
  readonly databases: string
  /** Whether there is no room for another byte in the databases. */
  isFull = false
  private hasDamage = false

  constructor() {
    mkdirSync('dist/journeys', { recursive: true })
    this.databases = mkdtempSync(resolve('dist/journeys/android-'))
  }

  /** Whether the application has a reason to complain of it. */
  get isFailing() {
    return this.isFull || this.hasDamage
  }

  /** Leaves nothing readable in the database, nor in its log. */
  damage(database: string) {
    this.hasDamage = true
    for (const file of readdirSync(this.databases).filter(name => /^[^.]+\.sqlite(-wal)?$/.test(name))) {
      if (!file.startsWith(database)) continue
      const path = resolve(this.databases, file)
      writeFileSync(path, new Uint8Array(statSync(path).size).fill(7))
    }
  }

  erase() {
    rmSync(this.databases, { recursive: true, force: true })
  }
}
