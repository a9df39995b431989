import { expect, it } from 'vitest'
import { type Entity, type EntityClass, entityManager } from '@/domain/kernel'
import { Batch, DryingTable, Tumbler, withoutDeparted } from '.'
import { ProcessingDay } from './testing'

// When two people change the same thing before they hear of each other, the server refuses what the second one did to it,
// and keeps the rest of that person's step. Whoever comes next must be able to go on from there.

const all = <E extends Entity>(type: EntityClass<E>) => entityManager().findMany(type, {})._unwrapOrThrow()

/** Every section and tumbler belongs to a batch that is there. */
async function expectBooksToAgree() {
  const batches = await all(Batch)
  const placeOf = (id?: string) => batches.find(batch => batch.id === id)?.location
  for (const table of await withoutDeparted(await all(DryingTable))._unwrapOrThrow()) {
    for (const { batchId } of table.busySections) expect(placeOf(batchId)?.id).toContain(table.id)
  }
  for (const tumbler of await all(Tumbler)) {
    if (tumbler.batchId) expect(placeOf(tumbler.batchId)).toEqual({ type: 'tumbler', id: tumbler.id })
  }
}

it.each<[whatHappened: string, goOn: (day: ProcessingDay) => Promise<void>]>([
  // From the tumbler onto the tables
  [
    'two people filled one tumbler',
    async day => {
      const [first, second] = [
        await day.batchOf(await day.readyHarvest([50])),
        await day.batchOf(await day.readyHarvest([40])),
      ]
      const tumbler = await first.getController().getTumbler()._unwrapOrThrow()
      await tumbler.free({ batchId: first.id })._unwrapOrThrow()
      await (await second.getController().getTumbler()._unwrapOrThrow()).free({ batchId: second.id })._unwrapOrThrow()
      await tumbler.fillWith({ batchId: second.id })._unwrapOrThrow()
      await day.moveToDrying(first, [[await day.registerDryingTable(), 'Full']])
      expect(tumbler.batchId).toBe(second.id)
      await day.moveToDrying(second, [[await day.registerDryingTable(), 'Full']])
      expect(tumbler.status).toBe('available')
    },
  ],
  [
    'a batch was downgraded while it went to its table',
    async day => {
      const [batch, table] = [await day.batchOf(await day.readyHarvest([50])), await day.registerDryingTable()]
      day.signIn('hub-operator')
      await (await batch.getController().getTumbler()._unwrapOrThrow()).free({ batchId: batch.id })._unwrapOrThrow()
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      await day.moveToDrying(batch, [[table, '1/2']])
      expect(table.busySections).toEqual([{ batchId: batch.id, sizeType: '1/2' }])
    },
  ],
  [
    'two people brought one batch to different tables',
    async day => {
      const [batch, table] = [await day.dryingBatch(), await day.registerDryingTable()]
      day.signIn('hub-operator')
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      await day.moveToBagging(batch)
      expect((await all(DryingTable)).map(({ status }) => status)).toEqual(['available', 'available'])
    },
  ],
  [
    'one of the tables of a batch was freed',
    async day => {
      const [kept, freed] = [await day.registerDryingTable(), await day.registerDryingTable()]
      const batch = await day.dryingBatch([
        [kept, 'Full'],
        [freed, '1/2'],
      ])
      await freed.free({ batchId: batch.id })._unwrapOrThrow()
      await day.dryingBatch([[freed, 'Full']])
      await day.moveToBagging(batch)
      expect([kept.status, freed.status]).toEqual(['available', 'busy'])
    },
  ],
  [
    'a table was filled for a batch that had gone into bags',
    async day => {
      const [batch, table] = [await day.baggingBatch(), await day.registerDryingTable()]
      day.signIn('hub-operator')
      await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
      const [seen] = await withoutDeparted([table])._unwrapOrThrow()
      expect([table.status, seen?.status]).toEqual(['busy', 'available'])
      const next = await day.dryingBatch([[table, '1/2']])
      expect(table.busySections).toEqual([{ batchId: next.id, sizeType: '1/2' }])
    },
  ],
])('goes on after %s', async (_, goOn) => {
  await goOn(new ProcessingDay())
  await expectBooksToAgree()
})
