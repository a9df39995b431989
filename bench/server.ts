/*
 * Measures the server's sync exchange while its database grows, and then what an exchange costs
 * with nothing new and with everything. One client stands in for all handsets and sends their days
 * one after the other. Each exchange returns the server's sequence number, which goes into the
 * next, so that the answer holds only what came since. Afterwards the server is stopped and its
 * folder removed.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  BarrelId,
  CDateTime,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  EntityEvent,
  type StaticEventContext,
  serializer,
} from '@/domain'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { type Measurement, median } from './measurement'

/**
 * 200 handsets with 50 barrels of ten events each make 100,000 events and 10,000 entities.
 */
const HANDSETS = 200
const BARRELS_EACH = 50

const roundTrip = ['BarrelPickedUpFromPickupZone', 'BarrelDeliveredToFacility', 'BarrelWithoutHarvestCheckedIn']
/** Ten events: what happens to a barrel in a day. */
const day = ['BarrelRegistered', ...roundTrip, ...roundTrip, ...roundTrip]
/**
 * Goes with the first event of each barrel; the later ones have an empty payload.
 */
const registration = { barrelType: 'standard', labelNumber: '000001', isRfidTagReady: true }

/** A working day of many handsets, and then a new handset that asks for all of it. */
export async function measureServer(): Promise<Measurement[]> {
  // On disk, as in use: a database that grows is slow there first.
  const dataFolder = mkdtempSync(join(tmpdir(), 'tapro-'))
  const server = await startServer({ port: 0, seed: 'staff', dataFolder })._unwrapOrThrow()
  const { client, handset, facilityPath } = await clientOf(server, 'both')
  let known = 0
  const sync = async (seq: number, events: unknown[] = []) => {
    const startedAt = performance.now()
    const { body } = await client.post(`${facilityPath}/sync`, { seq, events })
    // Refused events would make the exchange look faster than it is.
    if (body.conflicts.length > 0) throw new Error('The server refused an event')
    known = body.seq
    return performance.now() - startedAt
  }

  // Sets the sequence number from which the first sender goes on.
  await sync(0)
  const microsecondsPerEvent: number[] = []
  for (let sender = 0; sender < HANDSETS; sender++) {
    // Built before the clock starts, so that making the events does not count.
    const events = Array.from({ length: BARRELS_EACH }, () => dayOfBarrel(handset.user)).flat()
    // 500 events in 100 ms are 200 µs for each.
    microsecondsPerEvent.push(((await sync(known, events)) * 1000) / events.length)
  }
  const nothingNew: number[] = []
  while (nothingNew.length < 9) nothingNew.push(await sync(known))
  const everything: number[] = []
  // A sequence number of 0 asks for everything from the beginning.
  while (everything.length < 3) everything.push(await sync(0))
  await server.stop()
  // Only after the server has stopped, since until then it works with these files.
  rmSync(dataFolder, { recursive: true })

  // The very first requests also warm the engine up.
  const early = microsecondsPerEvent.slice(10, 30)
  // The early slice covers senders 10 to 29, that is events 5,000 to 15,000; this one covers the
  // last 10,000 events.
  const late = microsecondsPerEvent.slice(-20)
  return [
    { name: 'server: an event, after the first 5,000', figure: median(early), unit: 'µs' },
    { name: 'server: an event, after 100,000', figure: median(late), unit: 'µs' },
    { name: 'server: exchange with nothing new', figure: median(nothingNew), unit: 'ms' },
    { name: 'server: first exchange, with 10,000 entities', figure: median(everything), unit: 'ms' },
  ]
}

/** As a handset sends it: texts with their versions. */
function dayOfBarrel({ userId, tenantId, facilityId }: StaticEventContext): [text: string, version: number][] {
  const entityId = BarrelId.generate()
  // The position in the day is the version: 0 creates the barrel, 1 to 9 change it.
  return day.map((which, version) => {
    const event = EntityEvent.assemble(which, version === 0 ? registration : {}, {
      kind: version === 0 ? ENTITY_CREATED_EVENT : ENTITY_CHANGED_EVENT,
      ...{ entityType: 'Barrel', entityId, tenantId, facilityId },
      occurredAt: CDateTime.now(),
      initiatedBy: userId,
    })
    return [serializer.serialize(event), version]
  })
}
