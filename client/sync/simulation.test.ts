import { rmSync } from 'node:fs'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import {
  asyncResult,
  Barrel,
  BarrelId,
  CDateTime,
  E_BARREL,
  E_FILE,
  ENTITY_DELETED_EVENT,
  type EntityEvent,
  type EntityId,
  entityManager,
  err,
  type FullEntityId,
  fromPromise,
  NotFound,
  ok,
  ResultAsync,
  type StaticEventContext,
  type UserId,
} from '@/domain'
import { type RunningServer, startServer } from '@/server'
import { EventRecorder } from '@/server/entities/EventRecorder'
import { clientOf } from '@/server/testing/Client'
import { forgetIds } from '@/server/testing/forgetIds'
import { closeAbandoned, createSqliteDriver } from '../sqlite/sqliteDriver.node'
import type { SqliteEventStorage } from '../stores'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { withRoomFor } from '../testing/fullDisk'
import { withPowerFor } from '../testing/powerCut'
import { type Handset, startHandset } from '../testing/startHandset'
import { tellOncePerEntity } from '../testing/tellOncePerEntity'
import { bagDetours, bagSteps } from '../testing/work/bagSteps'
import { batchDetours, batchSteps } from '../testing/work/batchSteps'
import { findMistakes, findUnfinished } from '../testing/work/books'
import { Chances } from '../testing/work/Chances'
import { collectingSteps, returningSteps } from '../testing/work/fieldSteps'
import { harvestDetours, harvestSteps } from '../testing/work/harvestSteps'
import { readChanges } from '../testing/work/readChanges'
import { setUpHub } from '../testing/work/setUpHub'
import { newId, type Step } from '../testing/work/steps'
import { plainStateOf, textAt } from './plainState'

// A few seeds each time; many on demand: SEEDS=500 npx vitest run client/sync/simulation
// One that failed: SEEDS=500 npx vitest run client/sync/simulation -t "seed 123:"
const seeds = Array.from({ length: Number(process.env.SEEDS ?? 4) }, (_, i) => i + 1)
const TURNS = 60
const TURNS_OF_A_TASK = 5

const fieldSteps = [...collectingSteps, ...returningSteps]
const hubSteps = [...harvestSteps, ...batchSteps, ...bagSteps]
const detours = [...harvestDetours, ...batchDetours, ...bagDetours]
/** What brings no new cocoa. */
const onward = [...returningSteps, ...hubSteps]

/** What goes wrong with a handset while it is used: its battery dies, or its disk fills up, so many steps on. */
interface Troubles {
  power: number
  room: number
}

const NO_TROUBLES: Troubles = { power: Number.POSITIVE_INFINITY, room: Number.POSITIVE_INFINITY }

interface Device {
  directory: string
  clockIsAheadByHours: number
}

interface Worker {
  user: StaticEventContext
  remembered: Record<string, string>
  device: Device
}

let server: RunningServer
/** Of the events that the server has. */
const readIds = () => new Set(server.control.events().map(({ id }) => id))

// One for each season: what an earlier one left would change its course.
beforeEach(async () => {
  server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
})
afterEach(() => server.stop())

/**
 * People who work with the same barrels and the same cocoa, two of them on one handset: on a bad line, with wrong clocks,
 * dying batteries and tokens that run out. It keeps the books for them.
 */
class Season {
  private readonly random: Chances
  private readonly workers: Worker[] = []
  private readonly barrels: EntityId[] = []
  private readonly photos = new Set<EntityId>()
  private readonly farmerIds = [newId(), newId()]
  /** What everybody is busy with these days. */
  private tasks: readonly Step[] = []
  private daysPassed = 0
  private onScreen?: Barrel = undefined
  /** What happened to each entity, by the ids of the events. */
  private readonly recorded = new Map<EntityId, Map<string, string>>()
  private readonly told: EntityId[] = []
  /** Events that came to the server though it had them: its answer was lost. */
  private readonly sentAgain = new Set<string>()
  private labels = 0

  constructor(seed: number) {
    this.random = new Chances(seed)
    const { recordAll } = EventRecorder.prototype
    const { sentAgain } = this
    const spy = vi.spyOn(EventRecorder.prototype, 'recordAll').mockImplementation(function (
      this: EventRecorder,
      received,
    ) {
      const had = readIds()
      for (const { event } of received) if (had.has(event.id)) sentAgain.add(event.id)
      return recordAll.call(this, received)
    })
    onTestFinished(() => spy.mockRestore())
  }

  async play(): Promise<void> {
    const { below, chance, pick } = this.random
    const makeDevice = () => ({ directory: makeDirectory(), clockIsAheadByHours: below(49) - 24 })
    const shared = makeDevice()
    for (const name of ['supervisor', 'agent', 'driver']) await this.signIn(name, makeDevice())
    for (const name of ['operator', 'both']) await this.signIn(name, shared)
    await this.use(this.workers[0] as Worker, NO_TROUBLES, async handset => {
      await setUpHub()
      await this.sync(handset)
    })

    for (let turn = 0; turn < TURNS; turn++) {
      if (turn % TURNS_OF_A_TASK === 0) this.chooseTasks()
      const troubles = { ...NO_TROUBLES }
      if (chance(0.4)) troubles.power = below(120)
      else if (chance(0.3)) troubles.room = below(60)
      const worker = pick(this.workers)
      await this.use(worker, troubles, async handset => {
        for (let actions = 4 + below(12); actions > 0; actions--) await this.act(handset, troubles)
      })
      await this.inspect(worker)
    }
    server.control.troubles.clear()
    // The second time brings what the others had still to send.
    for (const worker of [...this.workers, ...this.workers])
      await this.use(worker, NO_TROUBLES, handset => this.sync(handset))
  }

  /** Few things at a time, so that people get into each other's way. */
  private chooseTasks(): void {
    const { chance, pick } = this.random
    const possible = pick([fieldSteps, hubSteps, chance(0.5) ? [...hubSteps, ...detours] : hubSteps])
    this.tasks = Array.from({ length: 5 }, () => pick(possible))
    this.daysPassed += 0.5
  }

  /** As the handset starts again, every entity is as its events say. */
  private async inspect(worker: Worker): Promise<void> {
    await this.use(worker, NO_TROUBLES, async ({ storage }) => {
      // The first load lets go of events that the server has answered.
      await entityManager().findMany(E_BARREL, {})._unwrapOrThrow()
      const versions = new Map<EntityId, [FullEntityId, number]>()
      for await (const [{ metadata }, version] of storage.events.readAllEvents()) {
        if (metadata.kind === ENTITY_DELETED_EVENT) versions.delete(metadata.entityId)
        else versions.set(metadata.entityId, [metadata, version])
      }
      for (const [fullId, version] of versions.values()) {
        const entity = await entityManager().findOneByFullId(fullId)._unwrapOrThrow()
        expect(entity.entityVersion, fullId.entityType).toBe(version)
      }
    })
  }

  private async signIn(name: string, device: Device): Promise<void> {
    const { session } = await clientOf(server, name)
    this.workers.push({ ...session, device })
  }

  /** Everybody sees the same, and every event took effect once, or somebody was told that it did not. */
  async check(): Promise<void> {
    const fresh = { ...(this.workers[0] as Worker), device: { directory: makeDirectory(), clockIsAheadByHours: 0 } }
    const states: string[][] = []
    for (const worker of [fresh, ...this.workers]) {
      await this.use(worker, NO_TROUBLES, async handset => {
        await this.sync(handset)
        const found = entityManager.getRegisteredTypes().map(type => entityManager().findMany(type, {}))
        const entities = (await ResultAsync.combine(found)._unwrapOrThrow()).flat()
        states.push(entities.map(entity => entityManager().serialize(entity)).toSorted())
      })
    }
    for (const state of states) expect(state).toEqual(states[0])
    for (const [entityId, missing] of this.findLost()) {
      const told = this.told.filter(told => told === entityId).length
      // Less when a colleague had done the very same. What colleagues have changed since, shows nothing of a step that the
      // server had: told in vain.
      const inVain = [...(this.recorded.get(entityId)?.keys() ?? [])].filter(id => this.sentAgain.has(id))
      expect(told, entityId).toBeLessThanOrEqual(missing.length + inVain.length)
    }
  }

  /** The events that the server does not have, by their entities. */
  private findLost(): Map<EntityId, string[]> {
    const kept = readIds()
    const findMissing = (events: Map<string, string>) =>
      [...events].flatMap(([id, which]) => (kept.has(id) ? [] : which))
    return new Map([...this.recorded].map(([entityId, events]) => [entityId, findMissing(events)]))
  }

  /** Everybody goes on until nothing waits for anybody, and the books agree. */
  async finish(): Promise<void> {
    let unfinished: string[] = []
    for (let days = 0; days < 60; days++) {
      this.daysPassed++
      for (const worker of this.workers) {
        await this.use(worker, NO_TROUBLES, async handset => {
          await this.sync(handset)
          for (let steps = 0; steps < 15; steps++) await this.work(worker.user.userId, onward)
          await this.sync(handset)
          unfinished = await findUnfinished()
        })
      }
      if (unfinished.length === 0) break
    }
    expect(unfinished).toEqual([])
    const emptiedInVain = [...this.findLost()]
      .flatMap(([entityId, missing]) => (this.told.includes(entityId) ? missing : []))
      .filter(which => which === 'BarrelHarvestExtracted').length
    const agreed = async () => expect(await findMistakes(server.control.events(), emptiedInVain)).toEqual([])
    await this.use(this.workers.at(-1) as Worker, NO_TROUBLES, agreed)
  }

  /** Starts the handset as its last use left it. */
  private async use(
    worker: Worker,
    { power, room }: Troubles,
    work: (handset: Handset) => Promise<void>,
  ): Promise<void> {
    const { device } = worker
    this.onScreen = undefined
    const directory = makeDirectory()
    copyDatabases(device.directory, directory)
    // A season has hundreds of them.
    closeAbandoned(device.directory)
    rmSync(device.directory, { recursive: true, force: true })
    device.directory = directory
    const { driver, isCut } = withPowerFor(power, withRoomFor(room, createSqliteDriver({ directory })).driver)
    const handset = startHandset({ ...worker, driver, baseUrl: server.address })
    const datetimeProvider = () => CDateTime.now().plus({ days: this.daysPassed, hours: device.clockIsAheadByHours })
    entityManager().setEventContext({ datetimeProvider })

    const used = async () => {
      // Those of a command that a dying battery kept from reporting.
      await this.noteStored(handset.storage.events)
      await work(handset)
      await entityManager().runningCommands.settled()
      await Promise.all(Object.values(handset.storage).map(store => store.close()))
    }
    await Promise.race([used(), isCut])
  }

  private async act(handset: Handset, troubles: Troubles): Promise<void> {
    const { chance } = this.random
    const { userId, userRoles } = entityManager().eventContextProvider.mergeContext()._unwrapOrThrow()
    if (chance(0.8)) {
      await this.work(userId, chance(0.6) ? this.tasks : [...fieldSteps, ...hubSteps])
      return this.noteStored(handset.storage.events)
    }
    if (chance(0.3)) return this.syncOnBadLine(handset)
    if (this.barrels.length < 3 || chance(0.1)) return this.registerBarrel()
    if (userRoles.includes('field-agent') && chance(0.2)) return this.photograph(handset, troubles)
    return this.changeBarrel()
  }

  private async syncOnBadLine(handset: Handset): Promise<void> {
    const { chance, pick } = this.random
    const trouble = pick([undefined, undefined, { drop: 'before' }, { drop: 'after' }, { status: 503 }] as const)
    if (trouble) server.control.troubles.add({ path: pick(['/sync', '/sync', '/files/']), ...trouble })
    if (chance(0.2)) server.control.expireTokens()
    // Somebody goes on working, and either it goes along or they learn that it was not recorded.
    const goesOn = chance(0.3) && this.barrels.length > 0
    await Promise.all([this.sync(handset, goesOn), goesOn && this.changeBarrel()])
  }

  private async registerBarrel(): Promise<void> {
    const payload = { barrelType: 'standard', labelNumber: String(++this.labels).padStart(6, '0') } as const
    const registered = await entityManager().do(() => Barrel.register(BarrelId.generate(), payload))
    registered.map(([, event]) => this.note(event))
  }

  /** The first of the steps, in any order, that there is something to take it with, and that the person may take. */
  private async work(me: UserId, steps: readonly Step[]): Promise<void> {
    for (let tries = 0; tries < 8; tries++) {
      const step = this.random.pick(steps)
      const taken = await entityManager().do(() =>
        asyncResult(
          async () => (await step({ chances: this.random, me, farmerIds: this.farmerIds })) ?? err(new NotFound('')),
        ),
      )
      if (taken.isOk()) return
    }
  }

  private async photograph({ client, storage }: Handset, { room }: Troubles): Promise<void> {
    const taken = await fromPromise(photographFarmer(client.fileManager))
    if (room === Number.POSITIVE_INFINITY) taken._unsafeUnwrap()
    await this.noteStored(storage.events)
  }

  /** Sometimes one that a screen has kept from before. */
  private async changeBarrel(): Promise<void> {
    const { chance, pick } = this.random
    const kept = chance(0.3) ? this.onScreen : undefined
    const found = kept ? ok(kept) : await Barrel.loadById(pick(this.barrels))
    if (found.isErr()) return
    const barrel = found.value
    this.onScreen = barrel
    const changed = await entityManager().do(() =>
      barrel.damageStatus ? barrel.markBarrelDamageFixed() : barrel.markBarrelDamaged(),
    )
    changed.map(event => this.note(event))
  }

  /** Whoever is not told of a loss finds everything as they have left it, unless they go on meanwhile. */
  private async sync({ client, storage }: Handset, goesOn = false): Promise<void> {
    const left = goesOn ? [] : await readChanges(storage)
    const result = await client.sync()
    if (result.isErr()) return
    const told = result.value.conflicts.map(({ entityId }) => entityId)
    this.told.push(...told)
    const kept = readIds()
    for (const { events, changes } of left) {
      const [{ metadata }] = events
      if (events.some(({ id }) => kept.has(id)) || told.includes(metadata.entityId)) continue
      const state = plainStateOf(await entityManager().findOneByFullId(metadata)._unwrapOrThrow())
      const found = Object.fromEntries(Object.keys(changes).map(path => [path, textAt(state, path)]))
      expect(found, `${metadata.entityType} ${metadata.entityId}`).toEqual(changes)
    }
  }

  private async noteStored(events: SqliteEventStorage): Promise<void> {
    for await (const [event] of events.readAllEvents()) this.note(event)
  }

  private note({ id, which, payload, metadata: { entityId, entityType } }: EntityEvent): void {
    const events = this.recorded.get(entityId) ?? new Map()
    const isShared = (payload as { barrelType?: string }).barrelType === 'standard'
    if (events.size === 0 && entityType === E_BARREL && isShared) this.barrels.push(entityId)
    if (events.size === 0 && entityType === E_FILE) this.photos.add(entityId)
    this.recorded.set(entityId, events.set(id, which))
  }
}

test.each(seeds)(
  'seed %i: nothing is lost or doubled, and whoever lost a change is told, and all cocoa leaves in the end',
  async seed => {
    // One after the other, the four kinds of server.
    if (seed % 2 === 0) forgetIds()
    if (seed % 4 > 1) tellOncePerEntity()
    const season = new Season(seed)
    await season.play()
    await season.check()
    await season.finish()
    await season.check()
  },
  60_000,
)
