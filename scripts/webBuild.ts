import { createHash } from 'node:crypto'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { bundle, upToDate } from './builds'
import { sourceFiles } from './sourceFiles'

/** Gives the folder of the browser application, built when its sources have changed. */
export const buildWeb = () =>
  upToDate({
    builds: 'dist/web',
    furtherSources: ['public', 'scripts/webBuild.ts', 'scripts/serviceWorker.js'],
    async make(folder) {
      console.log('Building the browser application ...')
      await bundle(['export', '--platform', 'web', '--output-dir', folder])
      rmSync(`${folder}/metadata.json`, { force: true })
      addServiceWorker(folder)
    },
  })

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
