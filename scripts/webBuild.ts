import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { command } from './command'
import { sourceFiles } from './sourceFiles'

const builds = 'dist/web'
const sources = [
  ...['app', 'assets', 'client', 'domain', 'public', 'index.ts'],
  ...['app.json', 'metro.config.js', 'package-lock.json', 'tsconfig.json'],
  ...['scripts/webBuild.ts', 'scripts/serviceWorker.js'],
]
const keptBuilds = 5

/**
 * Gives the folder of the browser application, built when its sources have changed. A finished build is never written
 * to again, so servers and tests that run side by side do not disturb each other.
 */
export async function buildWeb(): Promise<string> {
  const folder = `${builds}/${fingerprint()}`
  if (existsSync(folder)) return folder

  console.log('Building the browser application ...')
  const unfinished = `${folder}-${process.pid}`
  const built = await command('expo', ['export', '--platform', 'web', '--output-dir', unfinished], {
    CI: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
  })
  if (!built.ok) throw new Error(`The browser application does not build:\n${built.output}`)

  rmSync(`${unfinished}/metadata.json`, { force: true })
  addServiceWorker(unfinished)
  // Another run may have finished the same build first; both are alike.
  if (existsSync(folder)) rmSync(unfinished, { recursive: true })
  else renameSync(unfinished, folder)
  removeOldBuilds()
  return folder
}

function fingerprint(): string {
  const hash = createHash('sha256')
  for (const file of sourceFiles(...sources)) {
    if (/\.test\.tsx?$|\.wasm$/.test(file)) continue
    hash.update(file).update('\0').update(readFileSync(file))
  }
  for (const name of Object.keys(process.env).sort())
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${process.env[name]}\0`)
  return hash.digest('hex').slice(0, 16)
}

/** Puts a service worker into a finished build; it knows every file there by address and content. */
export function addServiceWorker(folder: string) {
  const files: Record<string, string> = {}
  for (const file of sourceFiles(folder)) {
    const content = createHash('sha256').update(readFileSync(file)).digest('hex')
    files[file.slice(folder.length)] = content.slice(0, 16)
  }
  const worker = readFileSync('scripts/serviceWorker.js', 'utf8')
  writeFileSync(`${folder}/service-worker.js`, `const files = ${JSON.stringify(files, null, 2)}\n\n${worker}`)
}

function removeOldBuilds() {
  const byAge = readdirSync(builds)
    .map(name => `${builds}/${name}`)
    .sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs)
  for (const folder of byAge.slice(keptBuilds)) rmSync(folder, { recursive: true, force: true })
}
