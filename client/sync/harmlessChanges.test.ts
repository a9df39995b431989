/*
 * Puts a colleague's small change on the server between the recording of a work step and its sync,
 * and checks that the step meets no conflict. Each person works through all steps on one handset,
 * and a step is repeated until no further change can be put beside it. The order within a round
 * matters: the step is recorded, the change is made on the server, and only then does the handset
 * sync.
 */
import { expect, test } from 'vitest'
import { asyncResult, type EntityEvent, entityManager, isEntityCreatedEvent, ok, uniq } from '@/domain'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { type Handset, startHandset } from '../testing/startHandset'
import { tellOncePerEntity } from '../testing/tellOncePerEntity'
import { bagDetours, bagSteps } from '../testing/work/bagSteps'
import { batchSteps } from '../testing/work/batchSteps'
import { Chances } from '../testing/work/Chances'
import { collectingSteps, returningSteps } from '../testing/work/fieldSteps'
import { harvestDetours, harvestSteps } from '../testing/work/harvestSteps'
import { newId, type Step } from '../testing/work/steps'

/**
 * `email` is needed only where the supervisor, who is the default, is not the one to make the
 * change.
 */
interface Change {
  entityType: string
  which: string
  payload?: object
  email?: string
}

/** What a colleague may do to an entity without a word on where it stands. */
const harmlessChanges: Change[] = [
  { entityType: 'Barrel', which: 'BarrelRfidTagDamaged' },
  {
    entityType: 'Barrel',
    which: 'BarrelHarvestVolumeEstimationCorrected',
    payload: { volumeInLiters: 7 },
    email: 'driver@tapro.example',
  },
  { entityType: 'FarmHarvest', which: 'FarmHarvestNoteUpdated', payload: { note: 'Looks fine' } },
  { entityType: 'Batch', which: 'BatchMetricUpdated', payload: { type: 'temperature', value: 31 } },
  { entityType: 'Tumbler', which: 'TumblerNotesUpdated', payload: { notes: 'Squeaks' } },
  { entityType: 'DryingTable', which: 'DryingTableNotesUpdated', payload: { notes: 'In the sun' } },
  { entityType: 'JuteBag', which: 'JuteBagMovedFromStorage' },
  { entityType: 'Shipment', which: 'ShipmentNotesUpdated', payload: { notes: 'By lorry' } },
]

/**
 * Everyone takes them in this order on one handset, so later steps find what earlier ones left.
 */
const steps = [collectingSteps, returningSteps, harvestSteps, batchSteps, bagSteps, harvestDetours, bagDetours].flat()

/** The events of one person's step. */
async function take(step: Step, { storage }: Handset, chances: Chances): Promise<EntityEvent[]> {
  // Reads whatever is waiting in the storage, so the events are those of this step only if
  // everything before has been synced. A step that finds nothing to do may return nothing.
  const work = { chances, me: storage.events.getUserId()._unwrapOrThrow(), farmerIds: [newId()] }
  await entityManager().do(() => asyncResult(async () => (await step(work)) ?? ok<unknown>(undefined)))
  const events: EntityEvent[] = []
  for await (const [event] of storage.events.readAllEvents()) events.push(event)
  return events
}

test.each(['refused event', 'entity'])(
  'a step reaches the server as a whole beside harmless changes of a colleague, if it tells of each %s',
  async toldOf => {
    if (toldOf === 'entity') tellOncePerEntity()
    const server = await startServer({ port: 0 })._unwrapOrThrow()
    /** The entity that the change is about: one that the step has changed otherwise. */
    const disturb = async (events: EntityEvent[], { entityType, which, payload, email }: Change): Promise<boolean> => {
      // What the step itself has created is not on the server yet, so nobody else can change it.
      const made = events.filter(isEntityCreatedEvent).map(({ metadata }) => metadata.entityId)
      const touched = events.find(
        ({ metadata }) => metadata.entityType === entityType && !made.includes(metadata.entityId),
      )
      // The same event from both sides is no harmless change, nor is taking a bag out of storage
      // while the step puts it in.
      if (!touched || touched.which === which || touched.which === 'JuteBagMovedToStorage') return false
      const by = email ?? 'supervisor@tapro.example'
      const { entityId } = touched.metadata
      // A change that the server refuses counts as not made, and the next one gets its turn.
      return (await server.control.change({ email: by, entityId, which, payload })).isOk()
    }

    const tried: string[] = []
    const lost: string[] = []
    for (const name of ['driver', 'operator', 'supervisor']) {
      const { session } = await clientOf(server, name)
      const driver = createSqliteDriver({ directory: makeDirectory() })
      const handset = startHandset({ ...session, baseUrl: server.address, driver })
      await handset.client.sync()._unwrapOrThrow()
      const chances = new Chances(1)
      for (const step of steps) {
        let untried = harmlessChanges
        while (untried.length > 0) {
          const events = await take(step, handset, chances)
          let disturbed: Change | undefined
          // At most one change per round, so that a conflict can be put down to a single pair.
          for (const change of untried) if (!disturbed && (await disturb(events, change))) disturbed = change
          // Syncs even when nothing was disturbed, or the events would still be waiting when the
          // next step is read.
          const { conflicts } = await handset.client.sync()._unwrapOrThrow()
          if (!disturbed) break
          const pair = `${uniq(events.map(({ which }) => which)).join(', ')} beside ${disturbed.which}`
          tried.push(pair)
          if (conflicts.length > 0) lost.push(pair)
          // The list loses one change per round, so a step is disturbed at most eight times.
          untried = untried.filter(change => change !== disturbed)
        }
      }
    }
    await server.stop()
    expect(lost).toEqual([])
    // Without this, the test would also pass if hardly any change had found a step to disturb.
    expect(uniq(tried).length).toBeGreaterThan(40)
  },
  120_000,
)
