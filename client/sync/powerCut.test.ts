import { expect, test } from 'vitest'
import { Barrel, BarrelId } from '@/domain/collection/barrel'
import { EntityEvent, entityManager } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import type { SqliteEventStorage, VersionedEvent } from '../stores'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { withPowerFor } from '../testing/powerCut'
import { startHandset } from '../testing/startHandset'
import { SyncPeer } from '../testing/syncPeer'

const user = contexts.system

async function readEvents(storage: SqliteEventStorage): Promise<VersionedEvent[]> {
  const events: VersionedEvent[] = []
  for await (const event of storage.readAllEvents()) events.push(event)
  return events
}

/** A handset after a day offline: a new barrel, a new farmer with a photo, and a change of a barrel that others know. */
async function workOffline(directory: string) {
  const { baseUrl, events } = await SyncPeer.start()
  const { client, storage } = startHandset({ driver: createSqliteDriver({ directory }), baseUrl, user })
  const { em, fileManager } = client
  const register = (labelNumber: string) =>
    em.do(() => Barrel.register(BarrelId.generate(), { barrelType: 'standard', labelNumber }))._unwrapOrThrow()

  const [shared] = await register('000001')
  await client.sync()._unwrapOrThrow()
  const known = [...events.values()]

  const [own] = await register('000002')
  await em.do(() => own.markRfidTagWritten())._unwrapOrThrow()
  const photo = await photographFarmer(fileManager)
  const accepted = await readEvents(storage.events)

  await em.do(() => Barrel.loadById(shared.id).andThen(barrel => barrel.markRfidTagWritten()))._unwrapOrThrow()
  const [refused] = (await readEvents(storage.events)).at(-1) as VersionedEvent
  return { known, accepted, refused, photoId: photo.id }
}

test('loses and doubles nothing, wherever the battery dies in a synchronisation', async () => {
  const evening = makeDirectory()
  const { known, accepted, refused, photoId } = await workOffline(evening)
  const { which, payload, metadata } = refused

  for (let steps = 0, isDone = false; !isDone; steps++) {
    const server = await SyncPeer.start()
    for (const event of known) await server.record(event, 0)
    // Somebody else was quicker.
    await server.record(EntityEvent.assemble(which, payload, metadata), 1)

    const [directory, rescued, remembered] = [makeDirectory(), makeDirectory(), {}]
    copyDatabases(evening, directory)
    const { driver, isCut } = withPowerFor(steps, createSqliteDriver({ directory }))
    const first = startHandset({ driver, baseUrl: server.baseUrl, user, remembered }).client.sync()._unwrapOrThrow()
    const told = await Promise.race([first.then(({ conflicts }) => conflicts), isCut.then(() => undefined)])
    isDone = told !== undefined

    copyDatabases(directory, rescued)
    const next = { driver: createSqliteDriver({ directory: rescued }), baseUrl: server.baseUrl, user, remembered }
    const { client, storage } = startHandset(next)
    const { conflicts } = await client.sync()._unwrapOrThrow()

    const when = `after ${steps} steps`
    const conflict = { entityType: 'Barrel', entityId: metadata.entityId, error: { type: 'version-mismatch' } }
    expect([...(told ?? []), ...conflicts], when).toEqual([conflict])
    for (const [event] of accepted) expect(server.events.get(event.id), when).toBeDefined()
    expect(server.events.size, when).toBe(known.length + 1 + accepted.length + 1)
    expect([...server.files], when).toEqual([photoId])

    expect(await readEvents(storage.events), when).toEqual([])
    expect((await storage.files.findLocal(photoId, user)).isErr(), when).toBe(true)
    for (const { entity } of server.entities.values()) {
      const held = await entityManager().findOneByFullId(entity.getFullId())._unwrapOrThrow()
      expect(entityManager().serialize(held), when).toBe(entityManager().serialize(entity))
    }
  }
})
