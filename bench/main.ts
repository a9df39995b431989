/*
 * Runs the benches named on the command line, or all of them in the order of the table, and prints
 * a line for each measurement. Names are checked before the first bench starts, so a typing error
 * does not surface after minutes of work. The lines of a bench appear once the whole bench is
 * done.
 */
import { measureBagging } from './bagging'
import { measureDatabases } from './client'
import { entityTextsRead, recordedEvents, tagTextsDecoded } from './kernel'
import { measureLabels } from './labels'
import type { Measurement } from './measurement'
import { measureScanning } from './scanning'
import { measureSeason } from './season'
import { measureServer } from './server'
import { measureShell } from './shell'
import { measureSlowLine } from './slowLine'
import { measureStart } from './start'
import { measureSynchronisation } from './synchronisation'
import { measureWeighing } from './weighing'

// One after the other: side by side they would measure each other.
const benches: Record<string, () => Promise<Measurement[]>> = {
  start: measureStart,
  slowLine: measureSlowLine,
  shell: measureShell,
  databases: measureDatabases,
  server: measureServer,
  synchronisation: measureSynchronisation,
  season: measureSeason,
  scanning: measureScanning,
  weighing: measureWeighing,
  bagging: measureBagging,
  labels: measureLabels,
  events: recordedEvents,
  entityTexts: entityTextsRead,
  tagTexts: tagTextsDecoded,
}

const names = process.argv.slice(2)
const unknown = names.filter(name => !(name in benches))
if (unknown.length > 0) {
  console.error(`There is no "${unknown.join(', ')}", but ${Object.keys(benches).join(', ')}`)
  process.exit(1)
}

for (const name of names.length > 0 ? names : Object.keys(benches))
  for (const measurement of (await benches[name]?.()) ?? []) console.log(lineOf(measurement))

/**
 * Remarks that do not apply are false and drop out. The worse of figure and scattered decides
 * about the goal: 90 ms with 130 ms scattered misses a goal of 100 ms, although the figure alone
 * would meet it. A figure of 250 against a bare 100 reads "2.50 x the bare engine".
 */
function lineOf({ name, figure, unit, bare, goal, blockMs, scattered }: Measurement): string {
  const remarks = [
    bare !== undefined && `${(figure / bare).toFixed(2)} x the bare engine`,
    blockMs !== undefined && `longest block ${blockMs.toFixed(0)} ms`,
    scattered !== undefined && `${scattered.toFixed(1)} with scattered ids`,
    goal !== undefined && Math.max(figure, scattered ?? 0) > goal && `MISSES ${goal} ${unit}`,
  ]
  return `${name.padEnd(58)} ${figure.toFixed(1).padStart(10)} ${unit.padEnd(4)} ${remarks.filter(Boolean).join(', ')}`.trimEnd()
}
