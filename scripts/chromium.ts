/*
 * Finds a Chromium for its caller to start, or fails with a message that says what to do. Each
 * source is tried only if the one before it gave nothing.
 */
import { accessSync, constants, existsSync } from 'node:fs'
import { delimiter } from 'node:path'
import { command } from './command'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The path of the browser: the setting, what stands on PATH, or, on a Debian machine run as root, a fresh install. */
export async function findChromium(): Promise<string> {
  // An empty setting counts as none, but a wrong one stops the search instead of falling back to
  // PATH.
  const chosen = process.env.TAPRO_CHROMIUM
  if (chosen && !isProgram(chosen)) throw new Error(`TAPRO_CHROMIUM names no program: ${chosen}`)
  const found = chosen || onPath()
  if (found) return found
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    console.log('Installing Chromium ...')
    await install()
    // The installation reports no path, so PATH is searched again.
    const installed = onPath()
    if (installed) return installed
  }
  throw new Error('No Chromium was found: install the package "chromium", or set TAPRO_CHROMIUM to the path of one.')
}

function onPath(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  // Folders outrank names: with PATH "/a:/b", /a/google-chrome is found before /b/chromium.
  return folders.flatMap(folder => names.map(name => `${folder}/${name}`)).find(isProgram)
}

function isProgram(path: string): boolean {
  try {
    // Throws when the path is missing or not executable, hence the catch.
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

async function install() {
  const apt = (...args: string[]) =>
    command('/usr/bin/apt-get', ['-q', '-o', 'DPkg::Lock::Timeout=300', ...args], { DEBIAN_FRONTEND: 'noninteractive' })
  // Its result is not checked: only a failed installation counts.
  await apt('update')
  const { ok, output } = await apt('install', '-y', '--no-install-recommends', 'chromium', 'fonts-liberation')
  if (!ok) throw new Error(`Chromium could not be installed:\n${output}`)
}
