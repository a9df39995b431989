/*
 * Runs each command of a table again and again against copies of the same prepared databases,
 * cutting the power or filling the disk a little later in every round, and expects all of a
 * command's work or none of it. Each row prepares its databases once and takes two snapshots, one
 * without the command and one with it, against which every round is compared. A command reaches
 * the databases through the entity manager at the moment it runs, so it works on the application
 * that was started last. Starting, running and reading therefore have to follow each other in that
 * order.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import {
  deliverGrnsToFacility,
  FarmHarvestGradedCollection,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  Grn,
  GrnId,
  pickUpHarvest,
  resetBarrel,
} from '@/domain/collection'
import { combineAsync, type Entity, entityManager, ResultAsync, type StaticEventContext } from '@/domain/kernel'
import { BatchController, BatchId, JuteBagHarvestId } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import type { SqlDriver } from '../sqlite'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { withRoomFor } from '../testing/fullDisk'
import { withPowerFor } from '../testing/powerCut'
import { moveToDisk } from '../testing/startOnDisk'

/**
 * A function and not a result, because the same command runs many times, each time against newly
 * started databases. It may carry ids over from the arrangement but has to look its entities up
 * itself.
 */
type Command = () => ResultAsync<unknown>

/** A command that changes several entities, and the day that leads to it. It finds its entities as a screen does. */
const steps: [what: string, arrange: (day: ProcessingDay) => Promise<Command>][] = [
  [
    'a harvest picked up at the farmer',
    async day => {
      const barrels = [await day.handBarrelToFarmer(), await day.handBarrelToFarmer()]
      const { farmerId, plotId } = day
      // Signing in comes last, since `beforeAll` takes the event context after the arrangement and
      // gives it to each application started later.
      day.signIn('field-agent')
      return () =>
        ResultAsync.combine(barrels.map(barrel => found(barrel))).andThen(scanned =>
          pickUpHarvest(
            { farmerId, plotId },
            scanned.map(barrel => ({ barrel })),
            { hoursAtFarmer: 4, qualityControlPassedStatus: 'good' },
          ),
        )
    },
  ],
  [
    'a note signed for barrels that wait at the farmer',
    async day => {
      const harvests = [await day.collect([50, 40], { keepAtFarmer: true }), await day.collect([30])]
      // The id is made here and not in the command, so that a repeated command signs the note
      // under the same id.
      const [id, { farmerId }] = [GrnId.generate(), day]
      return () =>
        new FarmHarvestGrnCollection(farmerId)
          .load(harvests.map(harvest => harvest.id))
          .andThen(found => Grn.sign(id, found, { pricePerDryKg: 2, signature: 'c2lnbmVk' }))
    },
  ],
  [
    'two notes delivered to the facility',
    async day => {
      const grns = [await day.sign(await day.collect([50, 40])), await day.sign(await day.collect([30]))]
      return () => deliverGrnsToFacility(grns.map(({ id }) => id))
    },
  ],
  [
    'some barrels judged',
    async day => {
      const harvest = await day.checkIn([50, 40, 30])
      const [id, barrelIds] = [
        FarmHarvestId.generate(),
        (await harvest.getBarrels()._unwrapOrThrow()).exportEntityIds(),
      ]
      // `slice(1)` leaves out the first of three barrels, so two are judged and the harvest has to
      // be divided between judged and unjudged ones.
      return () =>
        found(harvest).andThen(judged =>
          judged.getController().passQualityControlAtFacilitySomeBarrels(id, barrelIds.slice(1), 'good'),
        )
    },
  ],
  [
    'a whole harvest escalated',
    async day => {
      const harvest = await day.checkIn([50, 40])
      return () => found(harvest).andThen(judged => judged.getController().escalateAllBarrels([], 'smells'))
    },
  ],
  [
    'a batch made of two harvests',
    async day => {
      const harvests = [await day.readyHarvest([50, 40]), await day.readyHarvest([30])]
      const [tumbler, id] = [await day.registerTumbler(), BatchId.generate()]
      day.signIn('hub-operator')
      // Reads the tumbler and both harvests anew on every run; the objects from the arrangement
      // only lend their ids.
      return () =>
        combineAsync(found(tumbler), ResultAsync.combine(harvests.map(harvest => found(harvest)))).andThen(
          ([filled, taken]) => BatchController.createBatch(id, filled, new FarmHarvestGradedCollection(taken)),
        )
    },
  ],
  [
    'a share put into a bag',
    async day => {
      const [batch, bag, id] = [await day.baggingBatch(), await day.registerJuteBag(), JuteBagHarvestId.generate()]
      return () =>
        combineAsync(found(batch), found(bag)).andThen(([source, filled]) =>
          source.getController().registerJuteBagHarvest(filled, id, { weightInGrams: 300 }),
        )
    },
  ],
  [
    'a barrel of two reset',
    async day => {
      const harvest = await day.checkIn([50, 40])
      const [barrel] = (await harvest.getBarrels()._unwrapOrThrow()).exportArray()
      day.signIn('hub-supervisor')
      // The cast is for the compiler alone: the harvest was checked in with two barrels, so there
      // is a first one.
      return () => found(barrel as NonNullable<typeof barrel>).andThen(reset => resetBarrel(reset, 'Barrel reset'))
    },
  ],
]

/**
 * Looks the entity up in the current databases, as the object at hand belongs to the application
 * that arranged the day. The table above may use it before this line because its functions run
 * only later, from `beforeAll`.
 */
const found = <E extends Entity>(entity: E) => entityManager().findOneByFullId<E>(entity.getFullId())

/** The application as it starts over these databases. */
function start(driver: SqlDriver, context?: StaticEventContext) {
  const day = new ProcessingDay()
  const disk = moveToDisk(driver)
  // Only the first start goes without a context, because there the arrangement signs its users in.
  // Later ones skip the arrangement and would otherwise not act as the user it ended with.
  if (context) entityManager().setEventContext({ context })
  return { day, disk }
}

/** All that is recorded, and every entity. The ids that a step makes up are left out. */
async function everything({ disk }: ReturnType<typeof start>): Promise<string[]> {
  const texts: string[] = []
  for await (const [{ which }, version] of disk.events.readAllEvents()) texts.push(`${which} ${version}`)
  // Entities come from the current entity manager but events from the given disk, so the argument
  // has to be the application that was started last.
  const found = entityManager.getRegisteredTypes().map(type => entityManager().findMany(type, {})._unwrapOrThrow())
  const entities = (await Promise.all(found)).flat().map(entity => entityManager().serialize(entity))
  // The pattern covers the 36 characters of a UUID: 8, a dash and 27 more. Ids are replaced before
  // sorting, so that random ones can't change the order. The events above stay in the order they
  // were read.
  return [...texts, ...entities.map(text => text.replace(/[0-9a-f]{8}-[0-9a-f-]{27}/g, '#')).toSorted()]
}

describe.each(steps)('%s', (_, arrange) => {
  let arranged: string
  let command: Command
  let context: StaticEventContext
  let untouched: string[]
  let whole: string[]

  const copy = (from: string) => {
    const directory = makeDirectory()
    copyDatabases(from, directory)
    return directory
  }
  // Opens a copy, so `from` stays as it is and can serve for the next round.
  const restart = (from: string) => start(createSqliteDriver({ directory: copy(from) }), context)
  const run = () => entityManager().do(command)

  beforeAll(async () => {
    arranged = makeDirectory()
    const { day } = start(createSqliteDriver({ directory: arranged }))
    command = await arrange(day)
    // The arrangement has to be written out before the directory is copied for the first time, as
    // the copies are all that later rounds know of it.
    await entityManager().flush()._unwrapOrThrow()
    context = entityManager().eventContextProvider.mergeContext()._unwrapOrThrow()

    untouched = await everything(restart(arranged))
    // Started before the command runs, which makes it the application that the command changes.
    const undisturbed = restart(arranged)
    await run()._unwrapOrThrow()
    whole = await everything(undisturbed)
    // The first test tells the two outcomes apart by their length, so a command that records
    // nothing more would make its rounds meaningless.
    expect(whole.length).toBeGreaterThan(untouched.length)
  })

  test('is on the disk as a whole or not at all when the battery dies, and can be done again', async () => {
    // Each round allows one step more than the last, until the command settles before the power
    // goes.
    for (let power = 0, isDone = false; !isDone; power++) {
      const directory = copy(arranged)
      const { driver, isCut } = withPowerFor(power, createSqliteDriver({ directory }))
      start(driver, context)
      // Whichever comes first ends the wait, so a command that never settles after the cut can't
      // hold up the test. A failed result counts as done here too, and the comparison below would
      // expose it.
      isDone = await Promise.race([run().then(() => true), isCut.then(() => false)])

      const restarted = restart(directory)
      const left = await everything(restarted)
      // The length decides and not `isDone`: the power may go after everything was written but
      // before the command could answer. Anything shorter than the whole has to equal the
      // untouched state exactly.
      if (left.length < whole.length) {
        expect(left, `after ${power} steps`).toEqual(untouched)
        await run()._unwrapOrThrow()
      }
      // Reached on both ways: after a repeated command, and when the first attempt had already
      // left everything on the disk.
      expect(await everything(restarted), `after ${power} steps`).toEqual(whole)
    }
  })

  test('is recorded or refused as a whole when the disk fills up, and can be done again once there is room', async () => {
    for (let writes = 0, wasFull = true; wasFull; writes++) {
      const { driver, isFull, makeRoom } = withRoomFor(writes, createSqliteDriver({ directory: copy(arranged) }))
      const filled = start(driver, context)
      const done = await run()
      // Asked before room is made, so that the answer is about the command that just ran. The loop
      // ends with the first round in which the disk did not fill up.
      wasFull = isFull()
      makeRoom()
      if (done.isErr()) {
        expect(done.error.message).toContain('The storage of this device is full')
        // Here the application is not restarted. The one that was refused has to show the
        // untouched state itself and then carry out the command.
        expect(await everything(filled), `after ${writes} writes`).toEqual(untouched)
        await run()._unwrapOrThrow()
      }
      expect(await everything(filled), `after ${writes} writes`).toEqual(whole)
    }
  })
})
