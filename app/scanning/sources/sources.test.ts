/*
 * Checks the grouping of barrels through buildSourceSets, with barrels made by a simulated
 * collection day. Each set is flattened to short strings, so an expectation shows kind, name, time
 * and counts at a glance, and their order too. The expected times follow from a clock that starts
 * at 08:00 UTC and moves on with passHours.
 */
import { expect, it } from 'vitest'
import { Barrel, type BarrelContentsStatus } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager, okAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { Farm, FarmId } from '@/domain/registry'
import { registerGrower, registerPlot } from '@/domain/registry/testing'
import { buildSourceSets } from './buildSourceSets'
import { type BarrelSourceGroup, BarrelsSourceContext } from './vocabulary'

const { BarrelsAtFarmer, BarrelsInCar, BarrelsInFermentation } = BarrelsSourceContext

/**
 * Groups of type farmer and farm both carry a farmer, so they share the last case.
 */
const nameOf = (group: BarrelSourceGroup) => {
  if (group.type === 'driver') return group.userName
  return group.type === 'facility' ? group.facility?.name : group.farmer?.name.getFullName()
}

/** Each card as its kind, name, time and the barrels of its plots. */
const cardsOf = async (
  barrels: readonly Barrel[],
  status: BarrelContentsStatus,
  context: BarrelsSourceContext,
  users: Record<string, { name?: unknown }> = {},
) => {
  // The users only matter for empty barrels at a farmer; elsewhere the default of none is never
  // read.
  const set = await buildSourceSets(barrels, status, context, () => okAsync(users))._unwrapOrThrow()
  const cards = set.sources.map(({ group, subgroups }) => {
    // Name and count are joined without a space: two barrels from Old mill read "Old mill2", and a
    // subgroup without a farm just "2".
    const plots = subgroups.map(({ subgroup, barrels: { length } }) => (subgroup?.farm?.name ?? '') + length)
    // In UTC, so that the result doesn't depend on the time zone of the machine.
    return [group.type, nameOf(group) ?? '?', group.time?.toUTC().toFormat('HH:mm') ?? '-', ...plots].join(' ')
  })
  return { cards, count: set.barrelsCount }
}

it('puts empty barrels together that reached a farmer at about the same time, the newest first', async () => {
  const day = new CollectionDay()
  const barrels: Barrel[] = []
  // From 08:00 these add up to about 09:50, 10:05 and 10:20. The first two round to 10:00 and the
  // last to 10:30, which gives two cards.
  for (const hours of [1.84, 0.25, 0.25]) {
    day.passHours(hours)
    barrels.push(await day.handBarrelToFarmer())
  }
  const { userId } = contexts.driver
  const users = { [userId]: { name: { first: 'Kofi', last: 'Mensah' } } }
  expect(await cardsOf(barrels, 'empty', BarrelsAtFarmer, users)).toEqual({
    cards: ['driver Kofi Mensah 10:30 1', 'driver Kofi Mensah 10:00 2'],
    count: 3,
  })
  // A name that can't be read costs nobody the barrels.
  const nameless = { [userId]: { name: { first: 7 } } }
  expect((await cardsOf(barrels, 'empty', BarrelsAtFarmer, nameless)).cards[0]).toBe('driver ? 10:30 1')
})

it('groups filled barrels by note and then by farmer, also those of a farmer whom the handset doesn’t know', async () => {
  const day = new CollectionDay()
  day.signIn('field-agent')
  const known = { farmerId: (await registerGrower()).id, plotId: (await registerPlot()).id }
  await Farm.register(FarmId.generate(), {
    ...known,
    landRight: 'owner',
    name: 'Old mill',
    isActive: true,
  })._unwrapOrThrow()

  // Collected and signed at 08:00, before the day is given the registered farmer, so this card has
  // no name.
  await day.sign(await day.collect([50]))
  day.passHours(1)
  // From here on harvests belong to the registered farmer and plot, which is what lets the farm's
  // name be found.
  Object.assign(day, known)
  await day.collect([20])
  day.passHours(1)
  // One harvest with two barrels, collected at 10:00 but signed at 11:00. By note the card shows
  // 11:00, by origin 10:00.
  const both = await day.collect([50, 40])
  day.passHours(1)
  await day.sign(both)
  // Nothing of this appears in the expectations: the count of 4 is the 1, 1 and 2 barrels
  // collected above.
  await day.fillBarrels(10)

  const barrels = await entityManager().findMany(Barrel, { contentsStatus: 'filled' })._unwrapOrThrow()
  expect(await cardsOf(barrels, 'filled', BarrelsInCar)).toEqual({
    cards: ['farmer Amina Ngo 11:00 Old mill2', 'farmer Amina Ngo 09:00 Old mill1', 'farmer ? 08:00 1'],
    count: 4,
  })
  // By origin there is one card for each harvest, and the farm's name isn't in the subgroup, so
  // only the count is left at the end.
  expect(await cardsOf(barrels, 'filled', BarrelsInFermentation)).toEqual({
    cards: ['farm Amina Ngo 10:00 2', 'farm Amina Ngo 09:00 1', 'farm ? 08:00 1'],
    count: 4,
  })
})

it('tells since when dirty barrels are in the car, and of empty ones only from where', async () => {
  const day = new CollectionDay()
  const barrels = [await day.registerBarrel(), await day.registerBarrel()]
  day.signIn('driver')
  for (const barrel of barrels) {
    await barrel.pickUpFromPickupZone()._unwrapOrThrow()
    day.passHours(1)
  }
  // The same two barrels serve for both statuses, since the grouping goes by the status passed in.
  // As empty ones they share a card without a time, although they were picked up an hour apart.
  expect((await cardsOf(barrels, 'empty', BarrelsInCar)).cards).toEqual(['facility Bouta - 2'])
  expect((await cardsOf(barrels, 'dirty', BarrelsInCar)).cards).toEqual([
    'facility Bouta 09:00 1',
    'facility Bouta 08:00 1',
  ])
})
