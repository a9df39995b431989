// Runs a TypeScript file of this project in Node: node scripts/run.js FILE [ARGUMENT...]
import { readFileSync, rmSync } from 'node:fs'
import { basename, dirname } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'

const root = dirname(dirname(fileURLToPath(import.meta.url)))
process.chdir(root)

function stop(message) {
  console.error(message)
  process.exit(1)
}

const { engines } = JSON.parse(readFileSync('package.json', 'utf8'))
const [major, minor] = engines.node.match(/\d+/g).map(Number)
const [thisMajor, thisMinor] = process.versions.node.split('.').map(Number)
if (thisMajor < major || (thisMajor === major && thisMinor < minor))
  stop(`Tapro needs Node ${major}.${minor} or newer, and this is ${process.versions.node}.`)

const { build } = await import('rolldown').catch(() => stop('The packages are not installed yet: run "npm ci" first.'))

// One file per process, so that two runs at the same time never read each other's half-written bundle.
const file = process.argv[2]
const bundle = `${root}/dist/node/${basename(file, '.ts')}-${process.pid}.js`
process.argv.splice(1, 2, file)
process.setSourceMapsEnabled(true)

try {
  await build({
    input: file,
    platform: 'node',
    tsconfig: 'tsconfig.json',
    external: id => /^(node:|[^./@]|@[^/])/.test(id),
    output: { file: bundle, codeSplitting: false, sourcemap: 'inline' },
  })
  await import(pathToFileURL(bundle).href)
} finally {
  rmSync(bundle, { force: true })
}
