import { afterEach, beforeEach, expect, test } from 'vitest'
import {
  Barrel,
  BarrelId,
  CDateTime,
  E_BARREL,
  E_FILE,
  type EntityEvent,
  type EntityId,
  entityManager,
  type FullEntityId,
  fromPromise,
  ok,
  ResultAsync,
  type StaticEventContext,
  type UserRole,
} from '@/domain'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import type { SqliteEventStorage } from '../stores'
import { CocoaTrail } from '../testing/CocoaTrail'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { photographFarmer } from '../testing/farmers'
import { withRoomFor } from '../testing/fullDisk'
import { withPowerFor } from '../testing/powerCut'
import { type Handset, startHandset } from '../testing/startHandset'

// A few seeds each time; many on demand: SEEDS=500 npx vitest run client/sync/simulation
// One that failed: SEEDS=500 npx vitest run client/sync/simulation -t "seed 123:"
const seeds = Array.from({ length: Number(process.env.SEEDS ?? 3) }, (_, i) => i + 1)
const TURNS = 40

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

// One for each season: what an earlier one left would change its course.
beforeEach(async () => {
  server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
})
afterEach(() => server.stop())

/** The same numbers for the same seed. */
function randomFrom(seed: number) {
  let state = seed
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const below = (limit: number) => Math.floor(next() * limit)
  return { below, chance: (of: number) => next() < of, pick: <T>(list: readonly T[]) => list[below(list.length)] as T }
}

/**
 * People who work with the same barrels, two of them on one handset: on a bad line, with wrong clocks, dying batteries
 * and tokens that run out. It keeps the books for them.
 */
class Season {
  private readonly random: ReturnType<typeof randomFrom>
  private readonly workers: Worker[] = []
  private readonly barrels: EntityId[] = []
  private readonly photos = new Set<EntityId>()
  private readonly cocoa = new CocoaTrail()
  private onScreen?: Barrel = undefined
  private readonly recorded = new Map<EntityId, Set<string>>()
  private readonly told: EntityId[] = []
  private labels = 0

  constructor(seed: number) {
    this.random = randomFrom(seed)
  }

  async play(): Promise<void> {
    const { below, chance, pick } = this.random
    const makeDevice = () => ({ directory: makeDirectory(), clockIsAheadByHours: below(49) - 24 })
    const [own, shared] = [makeDevice(), makeDevice()]
    await this.signIn('agent', own)
    await this.signIn('operator', shared)
    await this.signIn('both', shared)
    await this.setUpHub()

    for (let turn = 0; turn < TURNS; turn++) {
      const troubles = { ...NO_TROUBLES }
      if (chance(0.4)) troubles.power = below(120)
      else if (chance(0.3)) troubles.room = below(60)
      const worker = pick(this.workers)
      await this.use(worker, troubles, async handset => {
        for (let actions = 1 + below(6); actions > 0; actions--) await this.act(handset, troubles)
      })
      await this.inspect(worker)
    }
    server.control.troubles.clear()
    // The second time brings what the others had still to send.
    for (const worker of [...this.workers, ...this.workers])
      await this.use(worker, NO_TROUBLES, handset => this.sync(handset))
  }

  private async setUpHub(): Promise<void> {
    const { session } = await clientOf(server, 'supervisor')
    const device = { directory: makeDirectory(), clockIsAheadByHours: 0 }
    await this.use({ ...session, device }, NO_TROUBLES, async handset => {
      await CocoaTrail.setUpHub()
      await this.noteStored(handset.storage.events)
      await this.sync(handset)
    })
  }

  /** As the handset starts again, every entity is as its events say, and no step is half there. */
  private async inspect(worker: Worker): Promise<void> {
    await this.use(worker, NO_TROUBLES, async ({ storage }) => {
      // Others know of the cocoa what their last synchronisation has brought, and it may have been cut off.
      if (worker.user.userRoles.includes('driver')) expect(await this.cocoa.findHalves()).toEqual([])
      // The first load lets go of events that the server has answered.
      await entityManager().findMany(E_BARREL, {})._unwrapOrThrow()
      const versions = new Map<EntityId, [FullEntityId, number]>()
      for await (const [{ metadata }, version] of storage.events.readAllEvents()) {
        versions.set(metadata.entityId, [metadata, version])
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

  /** Everybody sees the same, and every event took effect once, or somebody was told once that it did not. */
  async check(): Promise<void> {
    const fresh = { ...(this.workers[0] as Worker), device: { directory: makeDirectory(), clockIsAheadByHours: 0 } }
    const states: string[][] = []
    let versions = new Map<EntityId, number>()
    for (const worker of [fresh, ...this.workers]) {
      await this.use(worker, NO_TROUBLES, async handset => {
        await this.sync(handset)
        const found = entityManager.getRegisteredTypes().map(type => entityManager().findMany(type, {}))
        const entities = (await ResultAsync.combine(found)._unwrapOrThrow()).flat()
        states.push(entities.map(entity => entityManager().serialize(entity)).toSorted())
        versions = new Map(entities.map(({ id, entityVersion }) => [id, entityVersion]))
      })
    }
    for (const state of states) expect(state).toEqual(states[0])
    for (const [id, { size }] of this.recorded) {
      const refused = this.told.filter(told => told === id).length
      // The server records the upload itself.
      const uploads = this.photos.has(id) ? 1 : 0
      expect(size - refused + uploads, id).toBe((versions.get(id) ?? -1) + 1)
    }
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
    device.directory = directory
    const { driver, isCut } = withPowerFor(power, withRoomFor(room, createSqliteDriver({ directory })).driver)
    const handset = startHandset({ ...worker, driver, baseUrl: server.address })
    const datetimeProvider = () => CDateTime.now().plus({ hours: device.clockIsAheadByHours })
    entityManager().setEventContext({ datetimeProvider })

    const used = async () => {
      // Those of a command that a dying battery kept from reporting.
      await this.noteStored(handset.storage.events)
      await work(handset)
      await Promise.all(Object.values(handset.storage).map(store => store.close()))
    }
    await Promise.race([used(), isCut])
  }

  private async act(handset: Handset, troubles: Troubles): Promise<void> {
    const { chance } = this.random
    const roles = entityManager().eventContextProvider.get('userRoles').unwrapOr<readonly UserRole[]>([])
    if (roles.includes('driver') && chance(0.6)) return this.bringCocoa(handset, troubles)
    if (chance(0.3)) return this.syncOnBadLine(handset)
    if (this.barrels.length < 3 || chance(0.1)) return this.registerBarrel()
    if (roles.includes('field-agent') && chance(0.2)) return this.photograph(handset, troubles)
    return this.changeBarrel()
  }

  private async syncOnBadLine(handset: Handset): Promise<void> {
    const { chance, pick } = this.random
    const trouble = pick([undefined, undefined, { drop: 'before' }, { drop: 'after' }, { status: 503 }] as const)
    if (trouble) server.control.troubles.add({ path: pick(['/sync', '/sync', '/files/']), ...trouble })
    if (chance(0.2)) server.control.expireTokens()
    // Somebody goes on working, and either it goes along or they learn that it was not recorded.
    await Promise.all([this.sync(handset), chance(0.3) && this.barrels.length > 0 && this.changeBarrel()])
  }

  private async registerBarrel(): Promise<void> {
    const payload = { barrelType: 'standard', labelNumber: String(++this.labels).padStart(6, '0') } as const
    const registered = await entityManager().do(() => Barrel.register(BarrelId.generate(), payload))
    registered.map(([, event]) => this.note(event))
  }

  /** Whatever was cut off before, the next step is possible. */
  private async bringCocoa({ storage }: Handset, { room }: Troubles): Promise<void> {
    const done = await this.cocoa.goOn()
    if (room === Number.POSITIVE_INFINITY) done._unsafeUnwrap()
    await this.noteStored(storage.events)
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

  private async sync({ client }: Handset): Promise<void> {
    const result = await client.sync()
    if (result.isOk()) this.told.push(...result.value.conflicts.map(({ entityId }) => entityId))
  }

  private async noteStored(events: SqliteEventStorage): Promise<void> {
    for await (const [event] of events.readAllEvents()) this.note(event)
  }

  private note({ id, payload, metadata: { entityId, entityType } }: EntityEvent): void {
    const events = this.recorded.get(entityId) ?? new Set()
    const isShared = (payload as { barrelType?: string }).barrelType === 'standard'
    if (events.size === 0 && entityType === E_BARREL && isShared) this.barrels.push(entityId)
    if (events.size === 0 && entityType === E_FILE) this.photos.add(entityId)
    this.recorded.set(entityId, events.add(id))
  }
}

test.each(seeds)(
  'seed %i: nothing is lost or doubled, and whoever lost a change is told',
  async seed => {
    const season = new Season(seed)
    await season.play()
    await season.check()
  },
  60_000,
)
