/*
 * Checks a season by comparing what the entities say with what the events add up to.
 * `findMistakes` follows the cocoa from barrels through harvests and batches into shipped bags,
 * and notes a line for each pair of figures that doesn't fit. `findUnfinished` looks at the
 * entities alone and names those that are stuck on the way. Both give texts, so an empty list
 * means that nothing was found, while a failure to load or to calculate throws instead of counting
 * as a mistake.
 */
import {
  Barrel,
  Batch,
  DryingTable,
  type Entity,
  type EntityEvent,
  type EntityId,
  FarmHarvest,
  JuteBag,
  ResultAsync,
  Tumbler,
  withoutDeparted,
} from '@/domain'
import { REFUSED_AT_FARMER } from './fieldSteps'
import { all } from './steps'

const OPEN = ['collected', 'awaiting-delivery', 'awaiting-checkin', 'awaiting-quality-control', 'awaiting-fermentation']
const isOpen = ({ status }: FarmHarvest) => [...OPEN, 'escalated', 'ready-for-batch'].includes(status)

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

/**
 * Where the books of a finished season don't agree: each litre and gram counts once. Of two people who emptied the same
 * barrel, one was told that it was in vain; what went into that batch with other barrels stays there.
 */
export async function findMistakes(events: readonly EntityEvent[], emptiedInVain: number): Promise<string[]> {
  const [harvests, batches, bags] = [await all(FarmHarvest), await all(Batch), await all(JuteBag)]
  const countOf = (...names: string[]) => events.filter(({ which }) => names.includes(which)).length
  const mistakes: string[] = []
  const compare = (what: string, one: unknown, other: unknown) => {
    if (one !== other) mistakes.push(`${what}: ${one} and ${other}`)
  }

  const inBatches = harvests.filter(({ status }) => status === 'batch-assigned')
  const emptied = countOf('BarrelHarvestExtracted')
  // A filled barrel must be emptied into a batch or rejected in the end, so fillings and endings
  // have to be equal in number.
  compare(
    'barrels filled, and emptied or rejected',
    countOf('BarrelFilledWithHarvest'),
    emptied + countOf('BarrelHarvestRejectedAtFarmer', 'BarrelHarvestRejectedAfterPickup'),
  )
  const thrownAway = findThrownAway(events)
  for (const { id, status, rejectionReason, agVolumeInLiters = 0 } of harvests) {
    // What was refused at the farmer is left out, because `findThrownAway` counts rejections after
    // pickup only.
    if (status !== 'rejected' || rejectionReason === REFUSED_AT_FARMER) continue
    const litres = thrownAway.get(id) ?? 0
    // Only a shortage counts. A rejected harvest of 30 litres with 28 thrown away is a mistake,
    // with 32 it is not.
    if (agVolumeInLiters > litres)
      compare(`litres of rejected harvest ${id}, and out of its barrels`, agVolumeInLiters, litres)
  }
  const inHarvests = sum(inBatches.map(({ agBarrelsHistory = [] }) => agBarrelsHistory.length))
  // Two bounds instead of one equality, as barrels emptied in vain may stand in the histories or
  // not. With 10 emptied and 1 in vain, 10 and 11 pass, while 9 and 12 are noted.
  if (inHarvests > emptied + emptiedInVain) compare('barrels in batches, and emptied at most', inHarvests, emptied)
  if (inHarvests < emptied) compare('barrels in batches, and emptied at least', inHarvests, emptied)
  // Of two people who record the same batch, the second one makes a batch without harvests.
  const real = batches.filter(batch => inBatches.some(({ batchId }) => batchId === batch.id))
  const wet = await ResultAsync.combine(real.map(batch => batch.getController().getWetTotals()))._unwrapOrThrow()
  compare(
    'litres in harvests and in batches',
    sum(inBatches.map(({ agVolumeInLiters = 0 }) => agVolumeInLiters)),
    sum(wet.map(({ volumeInLiters }) => volumeInLiters)),
  )
  const inBags = await ResultAsync.combine(bags.map(bag => bag.getJuteBagHarvests()))._unwrapOrThrow()
  // `combine` keeps the order of its inputs, so `inBags[i]` belongs to `bags[i]`. Pairing them has
  // to come before bags are dropped, or the indexes would shift.
  const shipped = bags.flatMap((bag, i) => (bag.status === 'shipped' ? [[bag, inBags[i]] as const] : []))
  for (const [bag, shares] of shipped) {
    compare(`grams in bag ${bag.id}`, bag.totalWeightInGrams, shares?.calcTotalDryWeightInGrams())
  }
  // Here the batches without harvests are asked too, unlike for the litres above.
  const ofBatches = await ResultAsync.combine(batches.map(batch => batch.getController().getDryWeightInGrams()))
  compare(
    'grams in batches and in bags',
    sum(ofBatches._unwrapOrThrow()),
    sum(shipped.map(([bag]) => bag.totalWeightInGrams ?? 0)),
  )
  return mistakes
}

/** The litres that were thrown away at the facility or on the way there, by their harvests. */
function findThrownAway(events: readonly EntityEvent[]): Map<EntityId, number> {
  // What is known of each entity so far, built up from its events. They have to come in the order
  // in which they happened.
  const held = new Map<EntityId, { volumeInLiters?: number; farmHarvestId?: EntityId }>()
  const litres = new Map<EntityId, number>()
  for (const { which, payload, metadata } of events) {
    // Later fields replace earlier ones, and missing ones stay. If a barrel's events say 15 litres
    // and then 12, a rejection after pickup that names no volume adds 12.
    const barrel = { ...held.get(metadata.entityId), ...(payload as object) }
    held.set(metadata.entityId, barrel)
    const { farmHarvestId = '', volumeInLiters = 0 } = barrel
    if (which === 'BarrelHarvestRejectedAfterPickup') {
      // Added up, since one harvest can lose several barrels.
      litres.set(farmHarvestId, (litres.get(farmHarvestId) ?? 0) + volumeInLiters)
    }
  }
  return litres
}

/** What still waits for somebody. */
export async function findUnfinished(): Promise<string[]> {
  // The state is a parameter because for barrels and batches the place tells more than `status`
  // does.
  const name = (entity: Entity & { status?: string }, state = entity.status) =>
    `${entity._entityType} ${entity.id} ${state}`
  const barrels = await all(Barrel)
  // An open harvest that no barrel points to any more is not reported, as there is nothing left to
  // take a step with.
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
