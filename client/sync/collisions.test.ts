/*
 * Plays out people working on the same cocoa without hearing of each other, against a running
 * server, and checks that no litre is lost or counted twice. Each handset has databases of its
 * own. Work is recorded on one, another changes the server, and the first one's databases are then
 * copied to a new handset that syncs. `entityManager()` has to stand for the handset that was
 * started last, so the order in which handsets start decides whose rows the helpers read and
 * change. The later tests also drop an answer of the server, so that a handset can't know that its
 * work arrived.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import {
  asyncResult,
  Barrel,
  createBatchOfScanned,
  deliverGrnsToFacility,
  EntityId,
  entityManager,
  FarmHarvest,
  FarmHarvestGrnCollection,
  type FarmHarvestStatus,
  Grn,
  okAsync,
  pickUpHarvest,
  ResultAsync,
  recordTogether,
  resetBarrel,
  Tumbler,
  uniq,
} from '@/domain'
import { type RunningServer, startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { forgetIds } from '@/server/testing/forgetIds'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { startHandset } from '../testing/startHandset'
import { weighIn } from '../testing/work/harvestSteps'

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

const newId = () => EntityId().generate()

let server: RunningServer
beforeEach(async () => {
  // Port 0 lets the system choose a free one, so handsets must take the address from
  // `server.address`.
  server = await startServer({ port: 0 })._unwrapOrThrow()
})
afterEach(() => server.stop())

/** Goes on with what the person's handset had. */
async function startAs(name: string, from?: string) {
  // The copy gets a directory of its own, so the earlier handset's files stay as they were.
  // Whatever it had recorded but not sent comes along, and the new handset sends it with its next
  // sync.
  const directory = makeDirectory()
  if (from) copyDatabases(from, directory)
  const { session } = await clientOf(server, name)
  const driver = createSqliteDriver({ directory })
  return { directory, ...startHandset({ ...session, baseUrl: server.address, driver }) }
}

/**
 * Reads from the current handset's rows. A step on another handset, or after an earlier step,
 * needs this anew, because entities read before don't show what has happened since.
 */
async function load(id: EntityId) {
  const harvest = await FarmHarvest.loadById<FarmHarvest>(id)._unwrapOrThrow()
  return [harvest, await entityManager().findMany(Barrel, { farmHarvestId: id })._unwrapOrThrow()] as const
}

/**
 * More than one barrel is needed, so that something stays in the harvest when a step takes the
 * first barrel out. It throws when there is none, as a collision over a single barrel would prove
 * something else.
 */
async function findOfSeveralBarrels(status: FarmHarvestStatus) {
  const waiting = await entityManager().findMany(FarmHarvest, { status })._unwrapOrThrow()
  const found = await Promise.all(waiting.map(({ id }) => load(id)))
  const first = found.find(([, barrels]) => barrels.length > 1)
  if (!first) throw new Error(`No harvest of several barrels is ${status}`)
  return first
}

type Step = (harvest: FarmHarvest, barrels: Barrel[]) => ResultAsync<unknown>

const passAll: Step = harvest => harvest.getController().passQualityControlAtFacilityAllBarrels('good')

/**
 * Each handset looks for a tumbler in its own rows, so two that haven't heard of each other can
 * choose the same one. The case in which both empty a barrel therefore expects a conflict over a
 * `Tumbler` too.
 */
const empty = (barrels: Barrel[]) =>
  entityManager()
    .findMany(Tumbler, { status: 'available' })
    .andThen(([tumbler]) => createBatchOfScanned(newId(), tumbler?.id ?? '', [{ barrels }]))

/**
 * Passing and marking as ready are recorded as one step, the batch as a later one. The server may
 * thus refuse something of one and still take the other.
 */
const passAllAndEmptyThem: Step = (found, barrels) =>
  recordTogether(on => {
    const harvest = on(found)
    return harvest
      .getController()
      .passQualityControlAtFacilityAllBarrels('good')
      .andThen(() => harvest.markReadyForBatch())
  }).andThen(() => empty(barrels))

/**
 * The note is recorded on the harvest before the split, so the harvest has a change of its own
 * besides the one that divides it. The new id is for the part that the first barrel goes to.
 */
const passOneApart: Step = (harvest, [first]) =>
  harvest
    .setNote({ note: 'Two kinds' })
    .andThen(() => harvest.getController().passQualityControlAtFacilitySomeBarrels(newId(), [first?.id ?? ''], 'fair'))

const escalateOneApart: Step = (harvest, [first]) =>
  harvest.getController().escalateSomeBarrels(newId(), [first?.id ?? ''], [], 'Smells')

const escalateAll: Step = harvest => harvest.getController().escalateAllBarrels([], 'Smells')

const resetOne: Step = (_, [first]) => resetBarrel(first as Barrel, 'Leaks')

/**
 * Each reset starts only after the one before has succeeded, since all of them change the same
 * harvest. The first failure ends the chain.
 */
const resetAll: Step = (_, barrels) =>
  barrels.reduce<ResultAsync<unknown>>(
    (before, barrel) => before.andThen(() => resetBarrel(barrel, 'Leaks')),
    okAsync(),
  )

const markReady: Step = harvest => harvest.markReadyForBatch()

/**
 * Loaded again between the two, as the barrel at hand was read while it was still full.
 */
const emptyOneAndCleanIt: Step = (_, [first]) =>
  empty([first as Barrel])
    .andThen(() => Barrel.loadById(first?.id ?? ''))
    .andThen(barrel => barrel.cleanAtFacility())

/**
 * All but `from`, `colleagues` and `mine` is compared as a whole with what the test finds, so a
 * field added here must also be added to the object built there.
 */
interface Collision {
  /** Where the harvest stands before. */
  from?: FarmHarvestStatus
  /**
   * Recorded second but sent first, so the server has it when `mine` arrives.
   */
  colleagues: Step
  mine: Step
  status: FarmHarvestStatus
  /** What is in its barrels. */
  contents: string[]
  /** Where the parts stand that were taken from it. */
  split: FarmHarvestStatus[]
  /** What the slower one is told of. */
  lost: string[]
}

test.each<[what: string, collision: Collision]>([
  [
    'goes on without a barrel that left it',
    {
      colleagues: passOneApart,
      mine: passAll,
      status: 'awaiting-fermentation',
      contents: ['filled'],
      split: ['awaiting-fermentation'],
      lost: ['Barrel'],
    },
  ],
  [
    'has in its batch what was emptied',
    {
      colleagues: escalateOneApart,
      mine: passAllAndEmptyThem,
      status: 'batch-assigned',
      contents: ['dirty'],
      split: ['escalated'],
      lost: ['Barrel'],
    },
  ],
  [
    'goes on without what a colleague has doubts about',
    {
      colleagues: escalateOneApart,
      mine: passAll,
      status: 'awaiting-fermentation',
      contents: ['filled'],
      split: ['escalated'],
      lost: ['Barrel'],
    },
  ],
  [
    'keeps its cocoa when it may not go on',
    {
      colleagues: escalateAll,
      mine: passAllAndEmptyThem,
      status: 'escalated',
      contents: ['filled'],
      split: [],
      lost: ['Barrel', 'FarmHarvest'],
    },
  ],
  [
    'holds what could not be thrown away',
    {
      colleagues: passAll,
      mine: resetOne,
      status: 'awaiting-fermentation',
      contents: ['filled'],
      split: ['rejected'],
      lost: ['Barrel'],
    },
  ],
  [
    'is divided once',
    {
      colleagues: escalateOneApart,
      mine: passOneApart,
      status: 'awaiting-quality-control',
      contents: ['filled'],
      split: ['escalated', 'rejected'],
      lost: ['Barrel'],
    },
  ],
  [
    'is thrown away to its last barrel',
    {
      from: 'awaiting-fermentation',
      colleagues: markReady,
      mine: resetAll,
      status: 'rejected',
      contents: ['empty'],
      split: ['rejected', 'rejected'],
      lost: [],
    },
  ],
  [
    'brings the cocoa of a barrel into one batch',
    {
      from: 'awaiting-fermentation',
      colleagues: emptyOneAndCleanIt,
      mine: emptyOneAndCleanIt,
      status: 'awaiting-fermentation',
      contents: ['empty', 'filled'],
      split: ['batch-assigned', 'rejected'],
      lost: ['Barrel', 'Tumbler'],
    },
  ],
])(
  'a harvest %s, whatever a colleague has done to it',
  async (_, { from = 'awaiting-quality-control', colleagues, mine, ...expected }) => {
    const me = await startAs('supervisor')
    await me.client.sync()._unwrapOrThrow()
    const [harvest, barrels] = await findOfSeveralBarrels(from)
    // Measured before anybody does anything, as barrels may be emptied on the way.
    const litres = sum(barrels.map(barrel => barrel.harvest?.volumeInLiters ?? 0))
    // Not synced on purpose: it waits in my databases until the colleague's work has reached the
    // server.
    await entityManager()
      .do(() => mine(harvest, barrels))
      ._unwrapOrThrow()

    const colleague = await startAs('operator')
    await colleague.client.sync()._unwrapOrThrow()
    await colleague.client.em
      .do(() => asyncResult(async () => colleagues(...(await load(harvest.id)))))
      ._unwrapOrThrow()
    await colleague.client.sync()._unwrapOrThrow()

    const again = await startAs('supervisor', me.directory)
    // Only the conflicts of this sync are compared; those of the next are not looked at.
    const { conflicts } = await again.client.sync()._unwrapOrThrow()
    // What is left without barrels ends after that, and the server learns of it.
    await again.client.sync()._unwrapOrThrow()
    const now = await entityManager()
      .findMany(
        Barrel,
        barrels.map(({ id }) => id),
      )
      ._unwrapOrThrow()
    // A barrel must not come out both escalated and with a quality, which would mix the
    // colleague's decision with mine.
    expect(now.filter(barrel => barrel.harvest?.escalationStatus && barrel.harvest.quality)).toEqual([])
    // Parts of a divided harvest share `baseFarmHarvestId`, so this finds the harvest itself and
    // whatever was split from it.
    const parts = await entityManager()
      .findMany(FarmHarvest, { baseFarmHarvestId: harvest.baseFarmHarvestId })
      ._unwrapOrThrow()
    expect({
      status: parts.find(({ id }) => id === harvest.id)?.status,
      contents: uniq(now.map(({ contentsStatus }) => contentsStatus)).sort(),
      split: parts.flatMap(({ id, status }) => (id === harvest.id ? [] : status)).sort(),
      lost: uniq(conflicts.map(({ entityType }) => entityType)).sort(),
    }).toEqual(expected)
    // If two barrels held 30 and 40 litres, the parts must still add up to 70. Less means that
    // cocoa vanished, more that a barrel counts in two parts.
    const volumes = await ResultAsync.combine(parts.map(part => part.getVolumeInLiters()))._unwrapOrThrow()
    expect(sum(volumes)).toBe(litres)
  },
)

test('a batch keeps the cocoa of a driver who never heard that it had arrived', async () => {
  forgetIds()
  const driver = await startAs('driver')
  await driver.client.sync()._unwrapOrThrow()
  const [barrel] = await entityManager().findMany(Barrel, { locationStatus: 'available' })._unwrapOrThrow()
  // A new farmer has no other harvests, so the supervisor can later find this one by `farmerId`
  // alone.
  const farmerId = newId()
  const volumeInLiters = 40
  await entityManager()
    .do(() =>
      recordTogether(on => {
        const found = on(barrel as Barrel)
        return found.pickUpFromPickupZone().andThen(() => found.handToFarmer({ farmerId }))
      })
        .andThen(() => Barrel.loadById<Barrel>(barrel?.id ?? ''))
        .andThen(handed =>
          pickUpHarvest({ farmerId, plotId: farmerId }, [{ barrel: handed, volumeInLiters }], { hoursAtFarmer: 5 }),
        )
        .andThen(() => FarmHarvestGrnCollection.loadUnsignedBy(farmerId))
        .andThen(unsigned => Grn.sign(newId(), unsigned, { pricePerDryKg: 2, signature: 'c2lnbmVk' }))
        .andThen(() => entityManager().findMany(Grn, { farmerId }))
        .andThen(notes => deliverGrnsToFacility(notes.map(({ id }) => id))),
    )
    ._unwrapOrThrow()
  // Set only now, so that the first sync gets through. The server takes the work but the answer is
  // lost: the driver sees an error, and yet the supervisor finds the harvest.
  server.control.troubles.add({ path: '/sync', drop: 'after' })
  expect((await driver.client.sync()).isErr()).toBe(true)

  const hub = await startAs('supervisor')
  await hub.client.sync()._unwrapOrThrow()
  const [{ id }] = (await entityManager().findMany(FarmHarvest, { farmerId })._unwrapOrThrow()) as [FarmHarvest]
  for (const step of [weighIn, passAllAndEmptyThem]) {
    await entityManager()
      .do(() => asyncResult(async () => step(...(await load(id)))))
      ._unwrapOrThrow()
  }
  await hub.client.sync()._unwrapOrThrow()

  // These databases still count the delivery as unsent, so it is sent again to a server on which
  // the harvest has gone on.
  const again = await startAs('driver', driver.directory)
  await again.client.sync()._unwrapOrThrow()
  await again.client.sync()._unwrapOrThrow()
  const harvest = await FarmHarvest.loadById(id)._unwrapOrThrow()
  // Read on the driver's handset: it must have taken over the batch, with the 40 litres intact.
  expect(harvest).toMatchObject({ status: 'batch-assigned', agVolumeInLiters: volumeInLiters })
})

type BarrelStep = (barrel: Barrel) => ResultAsync<unknown>

// `first` reaches the server but its answer is lost, `colleagues` builds on it there, and `second`
// is recorded by someone who can't tell whether `first` arrived. `kept` is the status of the part
// that holds the barrel's cocoa afterwards.
test.each<[what: string, kept: FarmHarvestStatus, steps: Record<'first' | 'colleagues' | 'second', BarrelStep>]>([
  [
    'emptied, and cleaned by two people',
    'batch-assigned',
    {
      first: barrel => empty([barrel]),
      colleagues: barrel => barrel.cleanAtFacility(),
      second: barrel => barrel.cleanAtFacility(),
    },
  ],
  [
    'emptied, and has a bad tag',
    'batch-assigned',
    {
      first: barrel => empty([barrel]),
      colleagues: barrel => barrel.cleanAtFacility(),
      second: barrel => barrel.markRfidTagDamaged(),
    },
  ],
  [
    'reset twice',
    'rejected',
    {
      first: barrel => resetBarrel(barrel, 'Leaks'),
      colleagues: barrel => barrel.markBarrelDamaged(),
      second: barrel => resetBarrel(barrel),
    },
  ],
])('a lost answer takes no cocoa off the books of a barrel that was %s', async (_, kept, steps) => {
  const me = await startAs('supervisor')
  await me.client.sync()._unwrapOrThrow()
  const [{ id, baseFarmHarvestId }, [barrel]] = await findOfSeveralBarrels('awaiting-fermentation')
  // `harvest` is kept from before the first step, because the last expectation needs the litres
  // that the barrel held then.
  const { id: barrelId, harvest } = barrel as Barrel
  const record = (step: BarrelStep) =>
    entityManager()
      .do(() => Barrel.loadById<Barrel>(barrelId).andThen(step))
      ._unwrapOrThrow()
  await record(steps.first)
  server.control.troubles.add({ path: '/sync', drop: 'after' })
  expect((await me.client.sync()).isErr()).toBe(true)

  const colleague = await startAs('operator')
  await colleague.client.sync()._unwrapOrThrow()
  await record(steps.colleagues)
  await colleague.client.sync()._unwrapOrThrow()

  const again = await startAs('supervisor', me.directory)
  // Recorded before the sync, so that it joins the unanswered first step and both are sent
  // together.
  await record(steps.second)
  await again.client.sync()._unwrapOrThrow()
  // A harvest that counts as without barrels ends after that, and the server learns of it.
  await again.client.sync()._unwrapOrThrow()
  const parts = await entityManager().findMany(FarmHarvest, { baseFarmHarvestId })._unwrapOrThrow()
  const taken = parts.filter(part => part.id !== id && part.status === kept)
  // A list of exactly one volume: an empty one would mean that the cocoa is gone, two that it was
  // booked twice.
  expect(taken.map(({ agVolumeInLiters }) => agVolumeInLiters)).toEqual([harvest?.volumeInLiters])
})
