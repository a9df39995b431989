/*
 * Exercises the entity text in both directions against in-memory storage. A basket built by three
 * commands is written and read back, first while it is live, then once it is archived and deleted.
 * The last two cases feed handwritten texts to the serializer, to fix what a foreign state may
 * change and which texts end in an error.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { contexts, startInMemory } from '../testing'
import { Basket, E_BASKET } from '../testing/Basket'
import { CDateTime } from '../values/datetime'
import { EntityId } from '../values/entityId'
import { Money } from '../values/money'
import { entityManager } from './sharedEntityManager'

const at = CDateTime.fromISO('2026-03-04T08:00:00.000Z')

async function makeBasket() {
  // The line breaks matter: the first one in a text ends the header, so those in a name must be
  // written escaped.
  const [basket] = await Basket.make(EntityId().generate(), { name: 'Reed\nand\nrush' })._unwrapOrThrow()
  await basket.setPrice(1250)._unwrapOrThrow()
  await basket.fill({ grams: 5 }, { dateTime: at })._unwrapOrThrow()
  return basket
}

beforeEach(() => {
  startInMemory(contexts.driver)
  entityManager.register(E_BASKET, Basket)
})

describe('the entity text', () => {
  it('names the entity in its first line and reads back to the same state', async () => {
    const basket = await makeBasket()
    const text = entityManager().serialize(basket)
    const { tenantId, facilityId } = contexts.driver
    const [header = '', state = ''] = text.split('\n')
    expect(header).toBe(
      `{"entityId":"${basket.id}","facilityId":"${facilityId}","tenantId":"${tenantId}","entityType":"Basket"}`,
    )
    expect(Object.keys(JSON.parse(state))).not.toEqual(expect.arrayContaining(['id', 'tenantId', 'facilityId']))

    const read = entityManager().deserialize(text) as Basket
    expect(read).toBeInstanceOf(Basket)
    // Versions count from 0: making the basket gives 0, the price 1 and the filling 2.
    expect([read.id, read.entityVersion, read.name, read.grams]).toEqual([basket.id, 2, 'Reed\nand\nrush', 5])
    expect(read.price).toEqual(new Money('XAF', 1250))
    expect(read.fillings[0]?.at.toMillis()).toBe(at.toMillis())
    expect((await read.fill({ grams: 1 })).isOk()).toBe(true)
  })

  it('carries no state once the entity is gone, unless it is forced to', async () => {
    const basket = await makeBasket()
    await basket.archive(contexts.system)._unwrapOrThrow()
    await basket.delete()._unwrapOrThrow()
    const { serializer } = entityManager()

    const text = serializer.serialize(basket)._unwrapOrThrow()
    // The separator stays although no state follows it, and JSON.parse ignores it as white space.
    expect(text.endsWith('}\n')).toBe(true)
    // The first four keys are the identity. `deletedAt` precedes `archivedAt` because the header
    // is filled in that order, whichever happened first.
    expect(Object.keys(JSON.parse(text)).slice(4)).toEqual(['deletedAt', 'archivedAt'])
    // Asked of the serializer, since the manager's `deserialize` throws when there is no state.
    expect(serializer.deserialize(text)._unwrapOrThrow()).toBeUndefined()

    const forced = serializer.serialize(basket, true).andThen(forcedText => serializer.deserialize(forcedText))
    expect(forced._unwrapOrThrow()?.archivedAt?.toMillis()).toBe(basket.archivedAt?.toMillis())
  })

  it('brings in state and nothing else', async () => {
    const basket = await makeBasket()
    const { serializer } = entityManager()
    // Only `name` and `unknownYet` get through: the others begin with an underscore, belong to the
    // identity or are found on the prototype.
    const text = `{"name":"Reed","__proto__":{"fill":1},"constructor":1,"fill":1,"id":"other","tenantId":"other",
      "_entityEventStorage":null,"_events":{},"unknownYet":1}`
    const read = serializer.deserializeProps(basket.getFullId(), text)._unwrapOrThrow() as Basket
    expect(Object.getPrototypeOf(read)).toBe(Basket.prototype)
    expect(read.getFullId()).toEqual(basket.getFullId())
    expect([read.fill, read._entityEventStorage]).toEqual([Basket.prototype.fill, basket._entityEventStorage])
    expect(read.exportEntityProps()).toMatchObject({ name: 'Reed', unknownYet: 1 })
  })

  // The first two fail at the header, the third when the factory makes the entity, the last two at
  // the state.
  it.each([
    ['no JSON', 'Basket\n{}'],
    ['a header that names no entity', '{"entityType":"Basket"}\n{}'],
    ['an unregistered type', '{"entityId":"1","facilityId":"1","tenantId":"1","entityType":"Crate"}\n{}'],
    ['a damaged state', '{"entityId":"1","facilityId":"1","tenantId":"1","entityType":"Basket"}\n{"name":'],
    ['a state that is no record', '{"entityId":"1","facilityId":"1","tenantId":"1","entityType":"Basket"}\nnull'],
  ])('refuses %s', (_, text) => {
    expect(entityManager().serializer.deserialize(text).isErr()).toBe(true)
  })
})
