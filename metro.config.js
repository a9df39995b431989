import { copyFileSync, existsSync, mkdirSync, readFileSync } from 'node:fs'
import { getDefaultConfig } from 'expo/metro-config.js'

const root = import.meta.dirname

// These engines load their code by address at run time, so it has to lie beside the page.
for (const [file, folder] of [
  ['@sqlite.org/sqlite-wasm/dist/sqlite3.wasm', 'sqlite'],
  ['zxing-wasm/dist/reader/zxing_reader.wasm', 'barcode'],
]) {
  const source = `${root}/node_modules/${file}`
  const copy = `${root}/public/${folder}/${file.split('/').pop()}`
  mkdirSync(`${root}/public/${folder}`, { recursive: true })
  // Another build may be reading it.
  if (!existsSync(copy) || !readFileSync(copy).equals(readFileSync(source))) copyFileSync(source, copy)
}

const config = getDefaultConfig(root)

// The settings of a build become part of its code, so code that was kept from a build with others must not serve it.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
config.cacheVersion = JSON.stringify(settings.sort())

// An error carries the name of its class, and crash reports are sorted by it.
config.transformer.minifierConfig = { ...config.transformer.minifierConfig, keep_classnames: true }

config.resolver.resolveRequest = (context, name, platform) => {
  // The SQLite package names this worker for a use that we never make: the client has a worker of its own.
  if (name.endsWith('sqlite3-worker1.mjs')) return { type: 'empty' }
  // Every language that schema errors can be told in, half a megabyte: they are told in English, which is built in.
  if (name === '../locales/index.js' && context.originModulePath.includes('/node_modules/zod/'))
    return { type: 'empty' }
  const resolved = context.resolveRequest(context, name, platform)
  if (platform === 'android' && !context.dev && resolved.filePath?.includes('/app/platform/simulated/'))
    throw new Error(`The simulated handset must not become part of a release, but ${context.originModulePath} uses it.`)
  return resolved
}

export default config
