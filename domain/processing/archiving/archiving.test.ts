/*
 * Runs the archivers against a simulated processing day and checks which entities carry an
 * archivedAt afterwards. The helpers ship bags and archive the shipment; the tests hold on to
 * bags, shares, batches and comments from before and look at the same objects again. Both sides
 * are covered: what must be retired, and what must be refused or left alone because something is
 * still unfinished.
 */
import { beforeEach, expect, it } from 'vitest'
import { E_GRN, type Grn } from '@/domain/collection'
import { type Entity, type EntityEvent, entityManager, UserId } from '@/domain/kernel'
import { messageOf } from '@/domain/registry/testing'
import { BatchCommentId, type JuteBag, type Shipment, ShipmentArchiver } from '..'
import { ProcessingDay } from '../testing'
import { FarmHarvestArchiver } from './FarmHarvestArchiver'

const systemUserId = UserId.generate()
/**
 * ShipmentArchiver reads nothing but `which` from the event, so a stub with that single field will
 * do.
 */
const named = (which: string) => ({ which }) as EntityEvent

let day: ProcessingDay
beforeEach(() => {
  day = new ProcessingDay()
})

/**
 * Bags are added one after another and before shipping; without arguments the shipment goes out
 * empty.
 */
async function ship(...bags: JuteBag[]): Promise<Shipment> {
  const shipment = await day.registerShipment()
  for (const bag of bags) await shipment.addJuteBag(bag)._unwrapOrThrow()
  await shipment.ship()._unwrapOrThrow()
  return shipment
}

const archive = (shipment: Shipment) => new ShipmentArchiver().archive(shipment, named('ShipmentShipped'), systemUserId)
/**
 * One boolean for each entity, in the order given, so the expected lists below are read by
 * position.
 */
const areArchived = (...entities: Entity[]) => entities.map(({ archivedAt }) => archivedAt !== undefined)

it('retires what a shipment held, and a batch only with the last of its bags', async () => {
  const [whole, halved] = [await day.baggingBatch(), await day.baggingBatch()]
  await halved.postComment(BatchCommentId.generate(), 'Half of it waits')._unwrapOrThrow()
  const bags = [await day.sealedBag(whole, 300), await day.sealedBag(halved, 200)]
  // This bag of the halved batch stays behind, so 200 of its 300 grams leave with the first
  // shipment.
  const left = await day.sealedBag(halved, 100)
  const rejected = { foreignMatterWeightInGrams: 0, defectiveBeansWeightInGrams: 0 }
  // Both batches have to be out of bagging, or archiving would fail with a location mismatch as in
  // the next test.
  for (const batch of [whole, halved]) await batch.getController().finishBagging(rejected)._unwrapOrThrow()
  const [harvest] = (await whole.loadFarmHarvests()._unwrapOrThrow()).exportArray()
  const grn = await entityManager()
    .findOne<Grn>(E_GRN, harvest?.grnId ?? '')
    ._unwrapOrThrow()
  const comments = await halved.loadComments()._unwrapOrThrow()
  // The shares are fetched while the bags are still live, so that the same objects can be checked
  // after archiving.
  const shares = (await Promise.all(bags.map(bag => bag.getJuteBagHarvests()._unwrapOrThrow()))).flatMap(list =>
    list.exportArray(),
  )

  const first = await ship(...bags)
  await archive(first)._unwrapOrThrow()
  // Six values: two bags, one share in each, the whole batch and its GRN.
  expect(areArchived(...bags, ...shares, whole, grn)).toEqual([true, true, true, true, true, true])
  expect(areArchived(left, halved, ...comments.exportArray())).toEqual([false, false, false])

  // With the last bag gone, the halved batch follows, and its comment with it.
  await archive(await ship(left))._unwrapOrThrow()
  expect(areArchived(left, halved, ...comments.exportArray())).toEqual([true, true, true])
})

it('retires nothing that is not finished', async () => {
  const batch = await day.baggingBatch()
  const shipment = await day.registerShipment()
  expect(await messageOf(archive(shipment))).toBe('Shipment cannot be archived: status=preparing')
  // The bag is sealed and shipped, but finishBagging is never called, so the batch is still at
  // 'bagging' when its shipment is archived.
  const bag = await day.sealedBag(batch, 300)
  await shipment.addJuteBag(bag)._unwrapOrThrow()
  await shipment.ship()._unwrapOrThrow()
  expect(await messageOf(archive(shipment))).toBe("Batch location mismatch: expected bagged, got: 'bagging'")
  const unexpected = new ShipmentArchiver().archive(shipment, named('ShipmentRegistered'), systemUserId)
  expect(await messageOf(unexpected)).toContain("Unexpected event.which 'ShipmentRegistered'")
})

it('has nothing to retire with a cancelled shipment', async () => {
  const shipment = await day.registerShipment()
  await shipment.cancel({}, { userRoles: ['hub-supervisor'] })._unwrapOrThrow()
  const archived = await new ShipmentArchiver().archive(shipment, named('ShipmentCancelled'), systemUserId)
  expect(archived.isOk()).toBe(true)
})

it('retires a harvest that was rejected, and no other', async () => {
  const harvest = await day.checkIn([50])
  const archiver = new FarmHarvestArchiver()
  // A function, because the attempt is made twice: it must fail before the rejection and succeed
  // after it.
  const retire = () => archiver.archive(harvest, named('FarmHarvestRejected'), systemUserId)
  expect(await messageOf(retire())).toContain('Harvest status mismatch')
  await harvest.reject({ rejectionReason: 'mould' })._unwrapOrThrow()
  await retire()._unwrapOrThrow()
  expect(areArchived(harvest)).toEqual([true])
})
