import { existsSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'
import { sourceFiles } from './sourceFiles'

/** A file imports from its own floor and from those listed before it. */
const floors = [
  'domain/kernel',
  'domain/registry',
  'domain/collection',
  'domain/processing',
  'domain',
  'client',
  'app/platform',
  'app/core',
  'app/kit',
  'app/frame',
  'app/components',
  'app/scanning',
  'app/field',
  'app/grn',
  'app/hub/intake',
  'app/hub/storage',
  'app/nfc-tags',
  'app/hub/batches',
  'app/hub/home',
  'app/shell',
]
/** Floors that others enter through their index alone. */
const closedFloors = ['domain/kernel', 'domain/registry', 'domain/collection', 'domain/processing', 'client']
/** What stands beside the house: no floor imports it. */
const outbuildings = ['server', 'scripts', 'e2e', 'bench']
/** Their browser twins do without them: in a browser they fail, or do less than the browser itself. */
const androidPackages = [
  'expo-location',
  'expo-screen-orientation',
  'expo-sqlite',
  'react-native-bluetooth-classic',
  'react-native-nfc-manager',
]

/** One line for each import from a later floor, from beside the house, past a door, or of another file's package. */
export function wrongImports(): string[] {
  return sourceFiles('domain', 'client', 'app', 'server')
    .filter(file => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
    .flatMap(file => {
      if (floorOf(file) === -1 && !isIn('server', file)) return [`${file} stands on no floor of scripts/floors.ts`]
      const wrong = importsOf(file).filter(imported => !mayImport(file, imported))
      return wrong.map(imported => `${file} must not import ${imported}`)
    })
}

function mayImport(file: string, imported: string): boolean {
  if (androidPackages.includes(imported)) return isAndroidTwin(file)
  if (isIn('server', file)) return !floors.some(floor => isIn(floor, imported)) || isIn('domain', imported)
  if (outbuildings.some(folder => isIn(folder, imported))) return false
  // Packages, pictures and texts stand on no floor.
  const floor = floorOf(imported)
  return floor === -1 || (floor <= floorOf(file) && usesDoor(file, imported))
}

/** A closed floor is entered through its index, but its own files import each other: the index would load them all. */
function usesDoor(file: string, imported: string): boolean {
  if (isForTests(file) || isForTests(imported)) return true
  const floor = floors[floorOf(imported)] ?? ''
  if (isIn(floor, file)) return imported !== floor
  return imported === floor || isTwin(imported) || !closedFloors.includes(floor)
}

const floorOf = (path: string) => floors.findIndex(floor => isIn(floor, path))
const isIn = (folder: string, path: string) => path === folder || path.startsWith(`${folder}/`)
const isForTests = (path: string) => /\/testing(\/|$)/.test(path)
const isTwin = (imported: string) => existsSync(`${imported}.web.ts`)
const isAndroidTwin = (file: string) => existsSync(file.replace(/\.tsx?$/, '.web$&'))

/** What a file imports: paths from the root of the project, and names of packages. */
function importsOf(file: string): string[] {
  const imports = readFileSync(file, 'utf8').matchAll(/\b(?:from|import)\s*\(?\s*(['"])([^'"\s]+)\1/g)
  return [...imports].map(([, , name = '']) => {
    if (name.startsWith('@/')) return name.slice(2)
    return name.startsWith('.') ? posix.join(posix.dirname(file), name) : name
  })
}
