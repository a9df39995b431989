import { findChromium } from './chromium'
import { command, type Finished } from './command'
import { wrongImports } from './floors'

// Everything that must hold. The checks run side by side; each says how it went as soon as it has ended, and what
// failed is told in full at the end.
const checks: Record<string, () => Promise<Finished>> = {
  'format and lint': () => command('biome', ['check', '--error-on-warnings', '--colors=off']),
  types: () => command('tsc', []),
  floors: async () => {
    const wrong = wrongImports()
    return { ok: wrong.length === 0, output: wrong.join('\n') }
  },
  'unit tests': () => command('vitest', ['run', '--project', 'unit', '--project', 'components']),
  'browser journeys': async () => {
    await findChromium()
    return command('vitest', ['run', '--project', 'journeys'])
  },
  'Android journeys': () => command('vitest', ['run', '--project', 'android']),
}

const started = performance.now()
const seconds = () => `${((performance.now() - started) / 1000).toFixed(1)} s`

const failures: string[] = []
const reports = Object.entries(checks).map(async ([name, check]) => {
  const { ok, output } = await check().catch((error: Error) => ({ ok: false, output: error.message }))
  console.log(`${ok ? 'ok    ' : 'FAILED'}  ${name.padEnd(16)}  ${seconds()}`)
  if (!ok) failures.push(name)
  return ok ? '' : `\n--- ${name} ---\n${output.trim()}`
})
for (const report of await Promise.all(reports)) if (report) console.log(report)

if (failures.length > 0) {
  console.log(`\nFAILED: ${failures.join(', ')} (${failures.length} of ${reports.length} checks, ${seconds()})`)
  process.exit(1)
}
console.log(`\nAll ${reports.length} checks passed in ${seconds()}.`)
