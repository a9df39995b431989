import { findChromium } from './chromium'
import { command, type Finished } from './command'
import { wrongImports } from './floors'

// Everything that must hold. The checks of a group run side by side; each says how it went as soon as it has ended, in
// full when it failed. The journeys come last, since they need the whole machine.
const groups: Record<string, () => Promise<Finished>>[] = [
  {
    'format and lint': () => command('biome', ['check', '--error-on-warnings', '--colors=off']),
    types: () => command('tsc', []),
    floors: async () => {
      const wrong = wrongImports()
      return { ok: wrong.length === 0, output: wrong.join('\n') }
    },
    'unit tests': () => command('vitest', ['run', '--project', 'unit', '--project', 'components']),
  },
  {
    'browser journeys': async () => {
      await findChromium()
      return command('vitest', ['run', '--project', 'journeys'])
    },
    'Android journeys': () => command('vitest', ['run', '--project', 'android']),
  },
]

const started = performance.now()
const seconds = () => `${((performance.now() - started) / 1000).toFixed(1)} s`

const failures: string[] = []
const run = async ([name, check]: [string, () => Promise<Finished>]) => {
  const { ok, output } = await check().catch((error: Error) => ({ ok: false, output: error.message }))
  console.log(`${ok ? 'ok    ' : 'FAILED'}  ${name.padEnd(16)}  ${seconds()}`)
  if (ok) return
  failures.push(name)
  console.log(`\n${output.trim()}\n`)
}
for (const checks of groups) await Promise.all(Object.entries(checks).map(run))

const count = groups.flatMap(Object.keys).length
if (failures.length > 0) {
  console.log(`\nFAILED: ${failures.join(', ')} (${failures.length} of ${count} checks, ${seconds()})`)
  process.exit(1)
}
console.log(`\nAll ${count} checks passed in ${seconds()}.`)
