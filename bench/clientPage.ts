/*
 * Measures the client's storage from plain entity texts up to whole commands. It builds one data
 * set step by step, and later figures rest on it: first 10,000 barrels, then 10,000 more, of which
 * a known number lie at one farmer, then events recorded on a hundred barrels. The bare engine
 * gets the same texts for comparison. Opening the stores is measured last, on database files of
 * its own.
 */
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.web'
import { SqliteEntityStorage, SqliteEventStorage } from '@/client/stores'
import { startOnDisk } from '@/client/testing/startOnDisk'
import { Barrel, BarrelId, BarrelLocation, FullBarrelId, registerBarrelPackage } from '@/domain/collection/barrel'
import { EntityId, entityManager, ResultAsync, recordTogether } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { fortyJuteBags } from './fortyJuteBags'
import { type Measurement, median } from './measurement'
import { runBareEngine } from './runBareEngine'

const STORED = 20_000
const FOUND = 1_000

/** Runs in a page, with the databases as the application has them there. */
async function measure(): Promise<Measurement[]> {
  const driver = createSqliteDriver()
  const client = startOnDisk(driver)
  registerBarrelPackage()
  const text = await makeBarrelText()

  // One text serves for all barrels: their ids differ, so each still makes a row of its own.
  const texts = Array.from({ length: 10_000 }, () => text)
  const bare = await runBareEngine(texts)
  const store = (serializedProps: string) =>
    client.entities.upsert({ fullEntityId: FullBarrelId(BarrelId.generate(), contexts.system), serializedProps })
  // All writes are handed over at once, so this is the time of the whole batch, to be compared
  // with the single transaction of the bare engine.
  const stored = await timeOf(() => Promise.all(texts.map(store)))

  const farmer = EntityId().generate()
  const atFarmer = JSON.stringify({ ...JSON.parse(text), location: BarrelLocation.farmer(farmer) })
  // The first 1,000 of these 10,000 lie at the farmer; the other 9,000 and the barrels stored
  // before do not.
  const rest = Array.from({ length: STORED - texts.length }, (_, i) => (i < FOUND ? atFarmer : text))
  await Promise.all(rest.map(store))

  const where = () => ({ location: { ...BarrelLocation.farmer(farmer) } })
  const count = () => entityManager().count(Barrel, where())._unwrapOrThrow()
  // A query that matches nothing could be fast and would give a figure without meaning.
  if ((await count()) !== FOUND) throw new Error('The barrels at the farmer were not found')
  const counted = await medianOf(() => count())
  // The reset runs before each load and outside its time.
  const loaded = await medianOf(
    () => entityManager().findMany(Barrel, where())._unwrapOrThrow(),
    () => client.storage.reset(),
  )

  const barrels = await entityManager().findMany(Barrel, { $limit: 100 })._unwrapOrThrow()
  const record = (changed: Barrel[]) =>
    entityManager()
      .do(() => ResultAsync.combine(changed.map(barrel => barrel.markBarrelDamaged())))
      ._unwrapOrThrow()
  // Makes the same hundred changes as record does for all barrels, but joined by recordTogether
  // into one step.
  const recordAsOne = () =>
    entityManager()
      .do(() => recordTogether(on => ResultAsync.combine(barrels.map(barrel => on(barrel).markBarrelDamaged()))))
      ._unwrapOrThrow()
  // All first: the bare engine's single commits come after thousands, too.
  const allRecorded = await medianOf(() => record(barrels))
  const recordedAsOne = await medianOf(recordAsOne)
  const recorded = await medianOf(() => record(barrels.slice(0, 1)))

  const shipping = await fortyJuteBags()
  // medianOf takes the bags out before each timed run, the first one too, so they must be in the
  // shipment already.
  await shipping.add()
  const added = await medianOf(shipping.add, shipping.takeOut)

  // The result is dropped, so that what only a first opening costs stays out of the figures below.
  await openWithEvents(1)
  return [
    { name: '10,000 entity texts stored', figure: stored, unit: 'ms', bare: bare.together },
    { name: 'one barrel event with its flush', figure: recorded, unit: 'ms', bare: bare.commit },
    { name: '100 barrel events in one command', figure: allRecorded, unit: 'ms' },
    { name: '100 barrel events as one step', figure: recordedAsOne, unit: 'ms' },
    { name: '40 jute bags added to a shipment', figure: added, unit: 'ms' },
    { name: '1,000 barrels of 20,000 loaded by location', figure: loaded, unit: 'ms' },
    { name: '1,000 barrels of 20,000 counted by location', figure: counted, unit: 'ms' },
    { name: 'stores opened without unsent events', figure: await openWithEvents(0), unit: 'ms' },
    { name: 'stores opened with 20,000 unsent events', figure: await openWithEvents(20_000), unit: 'ms' },
  ]

  /** From opening the files to the first answer. */
  async function openWithEvents(events: number): Promise<number> {
    // The count is part of the names, so each measurement has its own pair of files.
    const names = [`events-${events}.sqlite`, `entities-${events}.sqlite`] as const
    const open = () => {
      const stores = [
        new SqliteEventStorage(driver, { dbName: names[0] }),
        new SqliteEntityStorage(driver, { dbName: names[1] }),
      ] as const
      for (const opened of stores) opened.setUserId(contexts.system.userId)
      return stores
    }
    const close = (stores: ReturnType<typeof open>) => Promise.all(stores.map(opened => opened.close()))

    const first = open()
    // Writes the rows with one SQL statement, which spares making 20,000 events one by one through
    // the domain.
    await first[0].withDb((db, user) => db.execute(FILL_WITH_EVENTS, [user, events]))._unwrapOrThrow()
    await close(first)
    const times: number[] = []
    for (let run = 0; run < 9; run++) {
      // Replaced inside the timed work, but declared out here so that the stores can be closed
      // after the clock has stopped.
      let stores = first
      times.push(
        await timeOf(async () => {
          stores = open()
          await stores[0].findUnwritten()._unwrapOrThrow()
          await stores[1].fetchMany('Barrel', contexts.system, {})._unwrapOrThrow()
        }),
      )
      await close(stores)
    }
    return median(times)
  }
}

/**
 * The recursion has no end of its own; the outer LIMIT stops it. A limit of 0 writes no row. The
 * random entity ids keep the rows apart.
 */
const FILL_WITH_EVENTS = `INSERT INTO events (user_id, tenant_id, facility_id, entity_id, version, event)
  WITH RECURSIVE n (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n)
  SELECT ?, x'01', x'02', randomblob(16), 0, json_object('which', 'BarrelRegistered', 'payload', hex(randomblob(200)))
  FROM n LIMIT ?`

/**
 * Takes the props from a barrel that the domain itself registers, so that the stored texts have
 * their real shape.
 */
async function makeBarrelText(): Promise<string> {
  const payload = { barrelType: 'standard', labelNumber: '000001' } as const
  const [barrel] = await Barrel.register(BarrelId.generate(), payload)._unwrapOrThrow()
  return entityManager().serializer.serializeProps(barrel)[1] ?? ''
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const started = performance.now()
  await work()
  return performance.now() - started
}

/**
 * Runs the work 15 times, one after another. `prepare` is awaited before the clock starts, so its
 * time does not count.
 */
async function medianOf(work: () => Promise<unknown>, prepare: () => unknown = () => {}): Promise<number> {
  const times: number[] = []
  for (let run = 0; run < 15; run++) {
    await prepare()
    times.push(await timeOf(work))
  }
  return median(times)
}

/**
 * The process that drives the browser can reach the function only as a global of the page, hence
 * the declaration and the assignment.
 */
declare global {
  var measureDatabasesHere: typeof measure
}
globalThis.measureDatabasesHere = measure
