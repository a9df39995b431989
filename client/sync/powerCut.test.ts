/*
 * Cuts the power of a synchronisation after ever more steps until one gets through, and checks
 * each time that the handset can still be used and that it ends up like the server. workOffline
 * prepares one server folder and one handset folder, and every round works on copies of them, so
 * no round sees what another did. Entities are read through entityManager(), which goes with the
 * handset started last, so the order of the startHandset calls counts.
 */
import { expect, test } from 'vitest'
import { Barrel, BarrelId, entityManager, type StaticEventContext } from '@/domain'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { withPowerFor } from '../testing/powerCut'
import { startHandset } from '../testing/startHandset'

const startFrom = (dataFolder: string) => startServer({ port: 0, seed: 'staff', dataFolder })._unwrapOrThrow()

function copyOf(folder: string): string {
  const copy = makeDirectory()
  copyDatabases(folder, copy)
  return copy
}

/**
 * The evening of a day offline. There is a photo of a new farmer, and three barrels are damaged; somebody else has
 * reported one of them already, and has written the tag of another, twice.
 */
async function workOffline(serverFolder: string, handsetFolder: string) {
  const server = await startFrom(serverFolder)
  const baseUrl = server.address
  const { session: supervisor } = await clientOf(server, 'supervisor')
  const hub = startHandset({ ...supervisor, baseUrl, driver: createSqliteDriver({ directory: makeDirectory() }) })
  const register = async (labelNumber: string) => {
    const registered = Barrel.register(BarrelId.generate(), {
      barrelType: 'standard',
      labelNumber,
      isRfidTagReady: true,
    })
    const [{ id }] = await registered._unwrapOrThrow()
    return id
  }
  const [mine, contested, tagged] = [await register('000001'), await register('000002'), await register('000003')]
  // The barrels have to be on the server before the agent's handset synchronises, or it would have
  // none to damage.
  await hub.client.sync()._unwrapOrThrow()

  const { session: agent } = await clientOf(server, 'agent')
  const { client } = startHandset({ ...agent, baseUrl, driver: createSqliteDriver({ directory: handsetFolder }) })
  await client.sync()._unwrapOrThrow()
  const photo = await photographFarmer(client.fileManager)
  // No synchronisation follows on this handset, so the photo and these events still wait in its
  // folder when the rounds begin.
  for (const id of [mine, contested, tagged]) {
    await client.em.do(() => Barrel.loadById(id).andThen(barrel => barrel.markBarrelDamaged()))._unwrapOrThrow()
  }
  const email = 'supervisor@tapro.example'
  await server.control.change({ email, entityId: contested, which: 'BarrelDamaged' })._unwrapOrThrow()
  // The server's barrel goes from version 0 to 2 while the handset's own event took it to 1, so
  // that event has to be recorded again as 3.
  for (let times = 0; times < 2; times++) {
    await server.control.change({ email, entityId: tagged, which: 'BarrelRfidTagWritten' })._unwrapOrThrow()
  }
  await server.stop()
  return { agent, contested, tagged, photo }
}

/**
 * Sorted, so that two handsets compare equal whatever order their entities are found in.
 */
const readAll = async (type: string) => {
  const entities = await entityManager().findMany(type, {})._unwrapOrThrow()
  return entities.map(entity => entityManager().serialize(entity)).toSorted()
}

test('loses and doubles nothing, wherever the battery dies in a synchronisation', async () => {
  const [serverFolder, handsetFolder] = [makeDirectory(), makeDirectory()]
  const { agent, contested, tagged, photo } = await workOffline(serverFolder, handsetFolder)

  // Starts with no step at all and ends with the first synchronisation that finishes, so each
  // point of interruption before that has its round.
  for (let steps = 0, isDone = false; !isDone; steps++) {
    const server = await startFrom(copyOf(serverFolder))
    const device = { ...agent, baseUrl: server.address, remembered: { ...agent.remembered } }
    const directory = copyOf(handsetFolder)
    const { driver, isCut } = withPowerFor(steps, createSqliteDriver({ directory }))
    const finished = startHandset({ ...device, driver })
      .client.sync()
      ._unwrapOrThrow()
    // A result means that the synchronisation finished first; undefined means that the power went,
    // and the loop goes on with one step more.
    const result = await Promise.race([finished, isCut])
    isDone = result !== undefined

    // Nobody has to synchronise before they can go on.
    const user: StaticEventContext = { ...device.user, userRoles: ['hub-supervisor'] }
    // Works on a copy of what the cut left behind, so the tags written here reach neither the
    // rescued handset nor the server.
    startHandset({ ...device, user, driver: createSqliteDriver({ directory: copyOf(directory) }) })
    for (const barrel of await entityManager().findMany(Barrel, {})._unwrapOrThrow()) {
      const worked = await entityManager().do(() => barrel.markRfidTagWritten())
      expect(worked._unwrapOrThrow(), `after ${steps} steps`).toBeDefined()
    }

    const rescued = startHandset({ ...device, driver: createSqliteDriver({ directory: copyOf(directory) }) })
    // One more event on top of what may still be unsent: it has to find its place behind the
    // repeated one.
    await entityManager()
      .do(() => Barrel.loadById(tagged).andThen(barrel => barrel.markRfidTagDamaged()))
      ._unwrapOrThrow()
    const { conflicts } = await rescued.client.sync()._unwrapOrThrow()
    const when = `after ${steps} steps`
    // The conflict is told either by the synchronisation that finished or by the one after the
    // cut, so both lists together must hold it exactly once.
    expect([...(result?.conflicts ?? []), ...conflicts], when).toMatchObject([{ entityId: contested }])
    expect((await rescued.storage.files.findLocal(photo.id, photo)).isErr(), when).toBe(true)
    // Read before the fresh handset starts, as readAll would then read that one. The tagged barrel
    // ends at 4: registered at 0, tag written twice, barrel damaged, tag damaged. The other two
    // end at 1, with a single damage each.
    const here = [await readAll('Barrel'), await readAll('Farmer'), await readAll('File')]

    // Everything happened once, and the server has it as the handset does.
    expect(
      here.map(texts => texts.map(text => text.match(/"entityVersion":(\d+)/)?.[1])),
      when,
    ).toEqual([['1', '1', '4'], ['1'], ['1']])
    const fresh = startHandset({ ...device, driver: createSqliteDriver({ directory: makeDirectory() }) })
    await fresh.client.sync()._unwrapOrThrow()
    expect([await readAll('Barrel'), await readAll('Farmer'), await readAll('File')], when).toEqual(here)
    await server.stop()
  }
}, 120_000)
