import { expect, test } from 'vitest'
import { asyncResult, type EntityEvent, entityManager, isEntityCreatedEvent, ok, uniq } from '@/domain'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { type Handset, startHandset } from '../testing/startHandset'
import { bagDetours, bagSteps } from '../testing/work/bagSteps'
import { batchSteps } from '../testing/work/batchSteps'
import { Chances } from '../testing/work/Chances'
import { collectingSteps, returningSteps } from '../testing/work/fieldSteps'
import { harvestDetours, harvestSteps } from '../testing/work/harvestSteps'
import { newId, type Step } from '../testing/work/steps'

/** What a colleague may do to an entity without moving it on. */
const harmless: [entityType: string, which: string, payload?: object, email?: string][] = [
  ['Barrel', 'BarrelRfidTagDamaged'],
  ['Barrel', 'BarrelHarvestVolumeEstimationCorrected', { volumeInLiters: 7 }, 'driver@tapro.example'],
  ['FarmHarvest', 'FarmHarvestNoteUpdated', { note: 'Looks fine' }],
  ['Batch', 'BatchMetricUpdated', { type: 'temperature', value: 31 }],
  ['Tumbler', 'TumblerNotesUpdated', { notes: 'Squeaks' }],
  ['DryingTable', 'DryingTableNotesUpdated', { notes: 'In the sun' }],
  ['JuteBag', 'JuteBagMovedFromStorage'],
  ['Shipment', 'ShipmentNotesUpdated', { notes: 'By lorry' }],
]

const steps: Step[] = [
  ...[collectingSteps, returningSteps, harvestSteps, batchSteps, bagSteps, harvestDetours, bagDetours].flat(),
]

test('a step reaches the server as a whole, whatever harmless thing a colleague does to one of its entities', async () => {
  const server = await startServer({ port: 0 })._unwrapOrThrow()
  const outcomes: string[] = []
  for (const name of ['driver', 'operator', 'supervisor']) {
    const { session } = await clientOf(server, name)
    const driver = createSqliteDriver({ directory: makeDirectory() })
    const handset = startHandset({ ...session, baseUrl: server.address, driver })
    const sync = () => handset.client.sync()._unwrapOrThrow()
    await sync()
    const chances = new Chances(1)
    for (const step of steps) {
      for (const [entityType, which, payload, email = 'supervisor@tapro.example'] of harmless) {
        const work = { chances, me: session.user.userId, farmerIds: [newId()] }
        await entityManager().do(() => asyncResult(async () => (await step(work)) ?? ok<unknown>(undefined)))
        const events: EntityEvent[] = []
        for await (const [event] of handset.storage.events.readAllEvents()) events.push(event)
        const created = events.filter(isEntityCreatedEvent).map(({ metadata }) => metadata.entityId)
        const touched = events.find(
          ({ metadata }) => metadata.entityType === entityType && !created.includes(metadata.entityId),
        )
        const entityId = touched?.metadata.entityId ?? ''
        const isSame = events.some(e => e.which === which) && events.length === 1
        const isChanged =
          touched && !isSame && (await server.control.change({ email, entityId, which, payload })).isOk()
        const { conflicts } = await sync()
        if (isChanged)
          outcomes.push(
            `${conflicts.length ? 'BAD' : 'ok'} ${name}: ${uniq(events.map(e => e.which)).join('+')} | ${which}`,
          )
      }
    }
  }
  await server.stop()
  console.log(uniq(outcomes).sort().join('\n'), outcomes.length)
  expect(outcomes.filter(o => o.startsWith('BAD'))).toEqual([])
}, 300_000)
