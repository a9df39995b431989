import {
  Barrel,
  Batch,
  DryingTable,
  type Entity,
  type EntityEvent,
  FarmHarvest,
  JuteBag,
  ResultAsync,
  Tumbler,
  withoutDeparted,
} from '@/domain'
import { all } from './steps'

const OPEN = ['collected', 'awaiting-delivery', 'awaiting-checkin', 'awaiting-quality-control', 'awaiting-fermentation']
const isOpen = ({ status }: FarmHarvest) => [...OPEN, 'escalated', 'ready-for-batch'].includes(status)

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

/** Where the books of a finished season don't agree: each litre and gram counts once. */
export async function findMistakes(events: readonly EntityEvent[]): Promise<string[]> {
  const [harvests, batches, bags] = [await all(FarmHarvest), await all(Batch), await all(JuteBag)]
  const countOf = (...names: string[]) => events.filter(({ which }) => names.includes(which)).length
  const mistakes: string[] = []
  const compare = (what: string, one: unknown, other: unknown) => {
    if (one !== other) mistakes.push(`${what}: ${one} and ${other}`)
  }

  const inBatches = harvests.filter(({ status }) => status === 'batch-assigned')
  const filled = countOf('BarrelFilledWithHarvest')
  const emptied =
    sum(inBatches.map(({ agBarrelsHistory = [] }) => agBarrelsHistory.length)) +
    countOf('BarrelHarvestRejectedAtFarmer', 'BarrelHarvestRejectedAfterPickup')
  // Of two people who fill the same barrel, the second one is told. What went into a batch with others stays there.
  const claimed = sum(inBatches.map(harvest => countClaimed(harvest, events)))
  if (filled > emptied || filled < emptied - claimed) {
    mistakes.push(`barrels filled, and emptied into batches or rejected: ${filled} and ${emptied}`)
  }
  // Of two people who record the same batch, the second one makes a batch without harvests.
  const real = batches.filter(batch => inBatches.some(({ batchId }) => batchId === batch.id))
  const wet = await ResultAsync.combine(real.map(batch => batch.getController().getWetTotals()))._unwrapOrThrow()
  compare(
    'litres in harvests and in batches',
    sum(inBatches.map(({ agVolumeInLiters = 0 }) => agVolumeInLiters)),
    sum(wet.map(({ volumeInLiters }) => volumeInLiters)),
  )
  const inBags = await ResultAsync.combine(bags.map(bag => bag.getJuteBagHarvests()))._unwrapOrThrow()
  const shipped = bags.flatMap((bag, i) => (bag.status === 'shipped' ? [[bag, inBags[i]] as const] : []))
  for (const [bag, shares] of shipped) {
    compare(`grams in bag ${bag.id}`, bag.totalWeightInGrams, shares?.calcTotalDryWeightInGrams())
  }
  const ofBatches = await ResultAsync.combine(batches.map(batch => batch.getController().getDryWeightInGrams()))
  compare(
    'grams in batches and in bags',
    sum(ofBatches._unwrapOrThrow()),
    sum(shipped.map(([bag]) => bag.totalWeightInGrams ?? 0)),
  )
  return mistakes
}

/** The barrels that a harvest is said to have had, although they never came to it. */
function countClaimed({ id, agBarrelsHistory = [] }: FarmHarvest, events: readonly EntityEvent[]): number {
  const joined = events.filter(({ payload }) => (payload as { farmHarvestId?: string }).farmHarvestId === id)
  return Math.max(agBarrelsHistory.length - new Set(joined.map(({ metadata }) => metadata.entityId)).size, 0)
}

/** What still waits for somebody. */
export async function findUnfinished(): Promise<string[]> {
  const name = (entity: Entity & { status?: string }, state = entity.status) =>
    `${entity._entityType} ${entity.id} ${state}`
  const barrels = await all(Barrel)
  const hasBarrels = ({ id }: FarmHarvest) => barrels.some(({ farmHarvestId }) => farmHarvestId === id)
  return [
    ...barrels
      .filter(({ locationStatus }) => locationStatus !== 'available')
      .map(barrel => name(barrel, `${barrel.locationStatus} ${barrel.contentsStatus} ${barrel.location.type}`)),
    ...(await all(FarmHarvest)).filter(harvest => isOpen(harvest) && hasBarrels(harvest)).map(harvest => name(harvest)),
    ...(await all(Batch))
      .filter(({ location }) => location.type !== 'bagged')
      .map(batch => name(batch, batch.location.type)),
    ...(await all(Tumbler)).filter(({ status }) => status !== 'available').map(tumbler => name(tumbler)),
    ...(await withoutDeparted(await all(DryingTable))._unwrapOrThrow())
      .filter(({ status }) => status !== 'available')
      .map(table => name(table)),
    ...(await all(JuteBag))
      .filter(({ status, contentsStatus }) => !['shipped', 'discarded'].includes(status) && contentsStatus !== 'empty')
      .map(bag => name(bag)),
  ]
}
