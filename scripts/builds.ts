import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs'
import { command } from './command'
import { sourceFiles } from './sourceFiles'

/** What becomes part of every build of the application. */
const sources = [
  ...['app', 'assets', 'client', 'domain', 'index.ts'],
  ...['app.json', 'metro.config.js', 'package-lock.json', 'tsconfig.json', 'scripts/builds.ts'],
]
const keptBuilds = 5

interface Build {
  /** Holds a folder for each state of the sources. */
  builds: string
  /** What else this one is made of. */
  furtherSources: string[]
  make(folder: string): Promise<void>
}

/**
 * Gives the folder of a build, made when its sources have changed. A finished build is never written to again, so
 * servers and tests that run side by side do not disturb each other.
 */
export async function upToDate({ builds, furtherSources, make }: Build): Promise<string> {
  const folder = `${builds}/${fingerprint([...sources, ...furtherSources])}`
  if (existsSync(folder)) return folder

  const unfinished = `${folder}-${process.pid}`
  mkdirSync(unfinished, { recursive: true })
  await make(unfinished)
  // Another run may have finished the same build first; both are alike.
  if (existsSync(folder)) rmSync(unfinished, { recursive: true })
  else renameSync(unfinished, folder)
  removeOldBuilds(builds)
  return folder
}

// Set for a release, they would send what somebody tries out or tests to a real server.
const noServer = { EXPO_PUBLIC_TAPRO_ENV: '', EXPO_PUBLIC_TAPRO_SERVER: '' }

/** Runs the bundler, which needs no network and reports to nobody. */
export async function bundle(args: string[], settings: Record<string, string> = {}, priority = 0) {
  const quiet = { CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' }
  const { ok, output } = await command('expo', args, { ...quiet, ...noServer, ...settings }, priority)
  if (!ok) throw new Error(`The application does not build:\n${output}`)
}

function fingerprint(files: string[]): string {
  const hash = createHash('sha256')
  for (const file of sourceFiles(...files)) {
    if (/\.test\.tsx?$|\.wasm$/.test(file)) continue
    hash.update(file).update('\0').update(readFileSync(file))
  }
  for (const name of Object.keys(process.env).sort())
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${process.env[name]}\0`)
  return hash.digest('hex').slice(0, 16)
}

function removeOldBuilds(builds: string) {
  const byAge = readdirSync(builds)
    .map(name => `${builds}/${name}`)
    .sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs)
  for (const folder of byAge.slice(keptBuilds)) rmSync(folder, { recursive: true, force: true })
}
