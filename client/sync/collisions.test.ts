import { expect, test } from 'vitest'
import {
  asyncResult,
  Barrel,
  createBatchOfScanned,
  EntityId,
  entityManager,
  FarmHarvest,
  ResultAsync,
  recordTogether,
  resetBarrel,
  Tumbler,
} from '@/domain'
import { startServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { copyDatabases, makeDirectory } from '../testing/directories'
import { startHandset } from '../testing/startHandset'

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

const newId = () => EntityId().generate()

type Step = (harvest: FarmHarvest, barrels: Barrel[]) => ResultAsync<unknown>

const passAll: Step = harvest => harvest.getController().passQualityControlAtFacilityAllBarrels('good')

const passAllAndEmptyThem: Step = (found, barrels) =>
  recordTogether(on => {
    const harvest = on(found)
    return harvest
      .getController()
      .passQualityControlAtFacilityAllBarrels('good')
      .andThen(() => harvest.markReadyForBatch())
  })
    .andThen(() => entityManager().findMany(Tumbler, { status: 'available' }))
    .andThen(([tumbler]) => createBatchOfScanned(newId(), tumbler?.id ?? '', [{ barrels }]))

const passOneApart: Step = (harvest, [first]) =>
  harvest
    .setNote({ note: 'Two kinds' })
    .andThen(() => harvest.getController().passQualityControlAtFacilitySomeBarrels(newId(), [first?.id ?? ''], 'fair'))

const escalateOneApart: Step = (harvest, [first]) =>
  harvest.getController().escalateSomeBarrels(newId(), [first?.id ?? ''], [], 'Smells')

const escalateAll: Step = harvest => harvest.getController().escalateAllBarrels([], 'Smells')

const resetOne: Step = (_, [first]) => resetBarrel(first as Barrel, 'Leaks')

test.each<[what: string, colleagues: Step, mine: Step, expected: object, contents: string, split: string[]]>([
  [
    'goes on without a barrel that left it',
    passOneApart,
    passAll,
    { status: 'awaiting-fermentation' },
    'filled',
    ['awaiting-fermentation'],
  ],
  [
    'has in its batch what was emptied',
    escalateOneApart,
    passAllAndEmptyThem,
    { status: 'batch-assigned' },
    'dirty',
    ['escalated'],
  ],
  [
    'goes on without what a colleague has doubts about',
    escalateOneApart,
    passAll,
    { status: 'awaiting-fermentation' },
    'filled',
    ['escalated'],
  ],
  ['keeps its cocoa when it may not go on', escalateAll, passAllAndEmptyThem, { status: 'escalated' }, 'filled', []],
  [
    'holds what could not be thrown away',
    passAll,
    resetOne,
    { status: 'awaiting-fermentation' },
    'filled',
    ['rejected'],
  ],
  [
    'is divided once',
    escalateOneApart,
    passOneApart,
    { status: 'awaiting-quality-control' },
    'filled',
    ['escalated', 'rejected'],
  ],
])(
  'a harvest %s, whatever a colleague has said of one barrel',
  async (_, colleagues, mine, expected, contents, split) => {
    const server = await startServer({ port: 0 })._unwrapOrThrow()
    /** Goes on with what the person's handset had. */
    const startAs = async (name: string, from?: string) => {
      const directory = makeDirectory()
      if (from) copyDatabases(from, directory)
      const { session } = await clientOf(server, name)
      const driver = createSqliteDriver({ directory })
      return { directory, ...startHandset({ ...session, baseUrl: server.address, driver }) }
    }
    const load = async (id: EntityId) => {
      const harvest = await FarmHarvest.loadById<FarmHarvest>(id)._unwrapOrThrow()
      return [harvest, await entityManager().findMany(Barrel, { farmHarvestId: id })._unwrapOrThrow()] as const
    }

    const me = await startAs('supervisor')
    await me.client.sync()._unwrapOrThrow()
    const awaiting = await entityManager()
      .findMany(FarmHarvest, { status: 'awaiting-quality-control' })
      ._unwrapOrThrow()
    const found = await Promise.all(awaiting.map(({ id }) => load(id)))
    const [harvest, barrels] = found.find(([, held]) => held.length > 1) ?? found[0] ?? []
    if (!harvest || !barrels) throw new Error('Nothing waits for the quality control')
    const litres = sum(barrels.map(barrel => barrel.harvest?.volumeInLiters ?? 0))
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
    await again.client.sync()._unwrapOrThrow()
    // What is left without barrels ends after that, and the server learns of it.
    await again.client.sync()._unwrapOrThrow()
    expect(await FarmHarvest.loadById(harvest.id)._unwrapOrThrow()).toMatchObject(expected)
    const now = await entityManager()
      .findMany(
        Barrel,
        barrels.map(({ id }) => id),
      )
      ._unwrapOrThrow()
    expect(now.map(({ contentsStatus }) => contentsStatus)).toEqual(barrels.map(() => contents))
    expect(now.filter(barrel => barrel.harvest?.escalationStatus && barrel.harvest.quality)).toEqual([])
    const parts = await entityManager()
      .findMany(FarmHarvest, { baseFarmHarvestId: harvest.baseFarmHarvestId })
      ._unwrapOrThrow()
    expect(parts.flatMap(({ id, status }) => (id === harvest.id ? [] : status)).sort()).toEqual(split)
    const volumes = await ResultAsync.combine(parts.map(part => part.getVolumeInLiters()))._unwrapOrThrow()
    expect(sum(volumes)).toBe(litres)
    await server.stop()
  },
)
