import { measureBagging } from './bagging'
import { measureBatches } from './batches'
import { measureDatabases } from './client'
import { measureFarmers } from './farmers'
import { measureIntake } from './intake'
import { entityTextsRead, recordedEvents, tagTextsDecoded } from './kernel'
import { measureLabels } from './labels'
import type { Measurement } from './measurement'
import { measurePicker } from './picker'
import { measureScanning } from './scanning'
import { measureServer } from './server'
import { measureShell } from './shell'
import { measureSlowLine } from './slowLine'
import { measureStart } from './start'
import { measureStorage } from './storage'
import { measureSynchronisation } from './synchronisation'

// One after the other: side by side they would measure each other.
const benches: (() => Promise<Measurement[]>)[] = [
  measureStart,
  measureSlowLine,
  measureShell,
  measureDatabases,
  measureServer,
  measureSynchronisation,
  measureScanning,
  measureIntake,
  measureStorage,
  measureBagging,
  measureBatches,
  measureFarmers,
  measurePicker,
  measureLabels,
  recordedEvents,
  entityTextsRead,
  tagTextsDecoded,
]

for (const bench of benches) {
  for (const { name, figure, unit, bare } of await bench()) {
    const ratio = bare === undefined ? '' : `${(figure / bare).toFixed(2)} x the bare engine`
    console.log(`${name.padEnd(58)} ${figure.toFixed(1).padStart(10)} ${unit.padEnd(9)} ${ratio}`.trimEnd())
  }
}
