/*
 * Measures how fast the domain kernel records events, reads the stored texts of entities and
 * decodes tag texts, without server or page. Each bench prepares its data first, runs the work
 * once untimed so that the engine is warm, and only then takes the figure. The two benches that
 * need baskets get them from one helper, which also starts the in-memory context, so it has to run
 * before the entity manager is asked for. A failed step throws in the timed loops, so no figure
 * comes from work that was refused.
 */
import { EntityId, entityManager, RfidTagParser } from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import { Basket, E_BASKET } from '@/domain/kernel/testing/Basket'

const EVENTS = 20_000
const ENTITIES = 1_000
const TEXTS = 10_000

/** Events with a schema, a role list and a validation, each tried on a copy before it is stored. */
export async function recordedEvents() {
  const baskets = await makeBaskets(ENTITIES)
  await fill(baskets, EVENTS)
  return [
    { name: 'events recorded on one entity', figure: await fill(baskets.slice(0, 1), EVENTS), unit: 'events/s' },
    { name: 'events recorded over 1,000 entities', figure: await fill(baskets, EVENTS), unit: 'events/s' },
  ]
}

/** What a first synchronisation and every long list do. */
export async function entityTextsRead() {
  const [basket] = await makeBaskets(1)
  if (!basket) return []
  for (let filling = 0; filling < 4; filling++) await basket.fill({ grams: 1 })
  await basket.close()

  const { serializer } = entityManager()
  const [header, stateText = ''] = serializer.serializeProps(basket)
  const read = () => {
    // The same text is read each time; header and state text are produced once, outside the clock.
    for (let text = 0; text < TEXTS; text++) serializer.deserializeProps(header, stateText)._unwrapOrThrow()
  }
  read()
  return [{ name: '10,000 entity texts read', figure: await millisecondsOf(read), unit: 'ms' }]
}

export async function tagTextsDecoded() {
  // The same uid goes into encoding and decoding.
  const uid = 0xa1b2c3d4
  const tagTexts = Array.from({ length: TEXTS }, () =>
    RfidTagParser.encode({ type: 'B', payload: { barrelId: EntityId().generate() } }, uid)._unwrapOrThrow(),
  )
  const decode = () => {
    for (const text of tagTexts) RfidTagParser.decode(text, uid)._unwrapOrThrow()
  }
  decode()
  return [{ name: '10,000 tag texts decoded', figure: await millisecondsOf(decode), unit: 'ms' }]
}

async function makeBaskets(count: number): Promise<Basket[]> {
  startInMemory(contexts.driver)
  entityManager.register(E_BASKET, Basket)
  const baskets: Basket[] = []
  for (let made = 0; made < count; made++) {
    const [basket] = await Basket.make(EntityId().generate(), { name: 'Reed' })._unwrapOrThrow()
    baskets.push(basket)
  }
  return baskets
}

/** Events per second, spread over the baskets. A basket is emptied now and then: its size is not what is measured. */
async function fill(baskets: Basket[], events: number): Promise<number> {
  const milliseconds = await millisecondsOf(async () => {
    for (let event = 0; event < events; event++) {
      const basket = baskets[event % baskets.length] as Basket
      // With 20,000 events over 1,000 baskets each basket gets 20.
      if (basket.fillings.length === 10) basket.fillings = []
      await basket.fill({ grams: 1 })._unwrapOrThrow()
    }
  })
  // 20,000 events in 400 ms give 50,000 events/s.
  return Math.round((events / milliseconds) * 1000)
}

async function millisecondsOf(work: () => void | Promise<void>): Promise<number> {
  const startedAt = performance.now()
  await work()
  return Math.round(performance.now() - startedAt)
}
