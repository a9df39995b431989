import { expect, test } from 'vitest'
import { contexts, startInMemory } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { EntityId } from '../values/entityId'
import type { EntityQuery } from './EntityQuery'
import { entityManager } from './sharedEntityManager'

// `npx tsc` fails when one of the last queries compiles.
test.each<[EntityQuery<Basket>, names: string[]]>([
  [{ name: ['Reed', 'Cane'], closedAt: undefined }, ['Reed']],
  [{ price: { amount: 1250 } }, ['Reed']],
  [{ '~name': 'be', $orderBy: ['price.amount', 'name DESC'] }, ['Willow bed', 'Cane bell']],
  [{ $orderBy: [{ field: 'price.amount', order: [1250] }], $limit: 1 }, ['Reed']],

  // @ts-expect-error: a misspelt field
  [{ nmae: 'Reed' }, []],
  // @ts-expect-error: a misspelt part of a field
  [{ price: { amuont: 1250 } }, []],
  // @ts-expect-error: a text for a number
  [{ price: { amount: '1250' } }, []],
  // @ts-expect-error: a list, which has no order
  [{ $orderBy: ['photoIds'] }, ['Reed', 'Cane bell', 'Willow bed']],
  // @ts-expect-error: a method
  [{ setPrice: 1250 }, []],
  // @ts-expect-error: a cache, which is never stored
  [{ _isChanged: false }, []],
  // @ts-expect-error: a date-time, which is stored as a record
  [{ closedAt: '2026-01-01' }, []],
])('%o finds %o', async (query, names) => {
  startInMemory(contexts.driver)
  entityManager.register(E_BASKET, Basket)
  const make = (name: string) => Basket.make(EntityId().generate(), { name })._unwrapOrThrow()
  const [reed] = await make('Reed')
  await reed.setPrice(1250)._unwrapOrThrow()
  for (const name of ['Cane bell', 'Willow bed']) {
    const [basket] = await make(name)
    await basket.close()._unwrapOrThrow()
  }

  const found = await entityManager().findMany(Basket, query)._unwrapOrThrow()
  expect(found.map(({ name }) => name)).toEqual(names)
})
