import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { build } from 'vite'

/** Builds a page that runs one module of ours, with the database worker beside it, and gives its folder. */
export async function buildPage(entry: string, folder: string): Promise<string> {
  await build({
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    resolve: { alias: { '@': resolve('.') } },
    build: {
      outDir: resolve(folder),
      emptyOutDir: true,
      target: 'esnext',
      chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
      rolldownOptions: { input: resolve(entry), output: { entryFileNames: 'page.js' } },
    },
  })
  mkdirSync(`${folder}/sqlite`, { recursive: true })
  copyFileSync('node_modules/@sqlite.org/sqlite-wasm/dist/sqlite3.wasm', `${folder}/sqlite/sqlite3.wasm`)
  writeFileSync(
    `${folder}/index.html`,
    '<!doctype html><title>Databases</title><script type="module" src="/page.js"></script>',
  )
  return folder
}
