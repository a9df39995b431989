import { createHash } from 'node:crypto'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { brotliCompressSync, constants } from 'node:zlib'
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
      postponeSharedCode(`${folder}/index.html`)
      compress(folder)
      addServiceWorker(folder)
    },
  })

/**
 * The bundler has the page load first what several later parts share: nearly everything. Here the first of those parts
 * brings it along, and the page's first drawing does not wait for it. It has to come before that part: a part that is
 * there without it fails when it is first used, and stays broken.
 */
function postponeSharedCode(page: string) {
  const html = readFileSync(page, 'utf8')
  const [tag, address] = /<script src="([^"]*__common[^"]*)" defer><\/script>/.exec(html) ?? []
  if (!tag) throw new Error('The page does not name the shared code as it used to.')
  const bringAlong = `<script>
      {
        let load
        const loadPart = part => load('${address}').then(() => load(part))
        Object.defineProperty(globalThis, '__loadBundleAsync', { get: () => load && loadPart, set: loader => (load = loader) })
      }
    </script>`
  writeFileSync(page, html.replace(tag, bringAlong))
}

/** Puts a service worker into a finished build; it knows every file there by address and content. */
export function addServiceWorker(folder: string) {
  const files: Record<string, string> = {}
  for (const file of sourceFiles(folder)) {
    if (file.endsWith('.br')) continue
    const content = createHash('sha256').update(readFileSync(file)).digest('hex')
    files[file.slice(folder.length)] = content.slice(0, 16)
  }
  const worker = readFileSync('scripts/serviceWorker.js', 'utf8')
  writeFileSync(`${folder}/service-worker.js`, `const files = ${JSON.stringify(files, null, 2)}\n\n${worker}`)
}

/** Lays a compressed copy beside each large file, for lines that are slow. */
function compress(folder: string) {
  for (const file of sourceFiles(folder)) {
    if (!/\.(js|wasm|ttf)$/.test(file)) continue
    // Nearly as small as can be, in a tenth of the time.
    const params = { [constants.BROTLI_PARAM_QUALITY]: 9 }
    writeFileSync(`${file}.br`, brotliCompressSync(readFileSync(file), { params }))
  }
}
