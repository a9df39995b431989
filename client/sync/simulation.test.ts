import { afterAll, beforeAll, expect, test } from 'vitest'
import {
  Barrel,
  BarrelId,
  CDateTime,
  type EntityEvent,
  type EntityId,
  entityManager,
  type StaticEventContext,
} from '@/domain'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { withPowerFor } from '../testing/powerCut'
import { type Handset, startHandset } from '../testing/startHandset'

// A few seeds each time; many on demand: SEEDS=500 npx vitest run client/sync/simulation
const seeds = Array.from({ length: Number(process.env.SEEDS ?? 3) }, (_, i) => i + 1)
const TURNS = 40

interface Device {
  user: StaticEventContext
  remembered: Record<string, string>
  directory: string
  clockIsAheadByHours: number
}

let server: RunningServer
const people: Pick<Device, 'user' | 'remembered'>[] = []

beforeAll(async () => {
  server = await startServer({ port: 0, seed: 'staff' })._unwrapOrThrow()
  for (const name of ['supervisor', 'operator', 'both']) {
    const { client, handset } = await clientOf(server, name)
    people.push({
      user: handset.user,
      remembered: { auth_token: client.accessToken, refresh_token: client.refreshToken },
    })
  }
})
afterAll(() => server.stop())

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

/** Handsets that share barrels on a bad line, with wrong clocks and dying batteries. It keeps the books for them. */
class Season {
  private readonly random: ReturnType<typeof randomFrom>
  private readonly devices: Device[]
  private readonly barrels: EntityId[] = []
  private readonly recorded = new Map<EntityId, Set<string>>()
  private readonly told: EntityId[] = []

  constructor(seed: number) {
    this.random = randomFrom(seed)
    this.devices = people.map(person => ({
      ...person,
      remembered: { ...person.remembered },
      directory: makeDirectory(),
      clockIsAheadByHours: this.random.below(49) - 24,
    }))
  }

  async play(): Promise<void> {
    const { below, chance, pick } = this.random
    for (let turn = 0; turn < TURNS; turn++) {
      const steps = chance(0.4) ? below(80) : Number.POSITIVE_INFINITY
      await this.use(pick(this.devices), steps, async handset => {
        for (let actions = 1 + below(6); actions > 0; actions--) await this.act(handset)
      })
    }
    server.control.troubles.clear()
    // The second time brings what the others had still to send.
    for (const device of [...this.devices, ...this.devices])
      await this.use(device, Infinity, handset => this.sync(handset))
  }

  /** All handsets are of one mind, and every event took effect once, or somebody was told once that it did not. */
  async check(): Promise<void> {
    const fresh = { ...(this.devices[0] as Device), directory: makeDirectory() }
    const states: string[][] = []
    let versions = new Map<EntityId, number>()
    for (const device of [fresh, ...this.devices]) {
      await this.use(device, Infinity, async handset => {
        await this.sync(handset)
        const barrels = await entityManager().findMany(Barrel, {})._unwrapOrThrow()
        states.push(barrels.map(barrel => entityManager().serialize(barrel)).toSorted())
        versions = new Map(barrels.map(({ id, entityVersion }) => [id, entityVersion]))
      })
    }
    for (const state of states) expect(state).toEqual(states[0])
    for (const [id, { size }] of this.recorded) {
      const refused = this.told.filter(told => told === id).length
      expect(size - refused, id).toBe((versions.get(id) ?? -1) + 1)
    }
  }

  /** Starts the handset as its last use left it. */
  private async use(device: Device, steps: number, work: (handset: Handset) => Promise<void>): Promise<void> {
    const directory = makeDirectory()
    copyDatabases(device.directory, directory)
    device.directory = directory
    const { driver, isCut } = withPowerFor(steps, createSqliteDriver({ directory }))
    const handset = startHandset({ ...device, driver, baseUrl: server.address })
    const datetimeProvider = () => CDateTime.now().plus({ hours: device.clockIsAheadByHours })
    entityManager().setEventContext({ datetimeProvider })

    const used = async () => {
      // Those of a command that a dying battery kept from reporting.
      for await (const [event] of handset.storage.events.readAllEvents()) this.note(event)
      await work(handset)
      await Promise.all(Object.values(handset.storage).map(store => store.close()))
    }
    await Promise.race([used(), isCut])
  }

  private async act(handset: Handset): Promise<void> {
    const { below, chance, pick } = this.random
    if (chance(0.3)) {
      const trouble = pick([{}, {}, { drop: 'before' }, { drop: 'after' }, { status: 503 }] as const)
      if ('drop' in trouble || 'status' in trouble) server.control.troubles.add({ path: '/sync', ...trouble })
      return this.sync(handset)
    }
    if (this.barrels.length < 3 || chance(0.1)) {
      const payload = { barrelType: 'standard', labelNumber: String(++labels).padStart(6, '0') } as const
      const registered = await entityManager().do(() => Barrel.register(BarrelId.generate(), payload))
      const [barrel, event] = registered._unsafeUnwrap()
      this.barrels.push(barrel.id)
      return this.note(event)
    }
    const barrel = await Barrel.loadById(this.barrels[below(this.barrels.length)] as EntityId)
    if (barrel.isErr()) return
    const change = barrel.value.damageStatus ? 'markBarrelDamageFixed' : 'markBarrelDamaged'
    // Whoever is refused knows at once that nothing was recorded.
    const changed = await entityManager().do(() => barrel.value[change]())
    if (changed.isOk()) this.note(changed.value)
  }

  private async sync({ client }: Handset): Promise<void> {
    const result = await client.sync()
    if (result.isOk()) this.told.push(...result.value.conflicts.map(({ entityId }) => entityId))
  }

  private note({ id, metadata: { entityId } }: EntityEvent): void {
    this.recorded.set(entityId, (this.recorded.get(entityId) ?? new Set()).add(id))
  }
}

let labels = 0

test.each(seeds)(
  'seed %i: nothing is lost or doubled, and whoever lost a change is told',
  async seed => {
    const season = new Season(seed)
    await season.play()
    await season.check()
  },
  60_000,
)
