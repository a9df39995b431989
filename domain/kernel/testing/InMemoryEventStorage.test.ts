/*
 * Follows one entity through the event storage: an empty history, an accepted append, three
 * refused ones and a read.
 */
import { expect, it } from 'vitest'
import { ENTITY_CHANGED_EVENT, EntityEvent } from '../entities/EntityEvent'
import { entityEventContextToMetadata } from '../entities/EventContext'
import { NotFound } from '../errors'
import { CDateTime } from '../values/datetime'
import { contexts } from './contexts'
import { InMemoryEventStorage } from './InMemoryEventStorage'
import { startInMemory } from './startInMemory'

it('keeps one version per event and refuses any other', async () => {
  startInMemory()
  const storage = new InMemoryEventStorage()
  const context = { ...contexts.driver, dateTime: CDateTime.now() }
  const event = EntityEvent.assemble(
    'Changed',
    { at: context.dateTime },
    entityEventContextToMetadata(ENTITY_CHANGED_EVENT, 'Basket', 'b1', context),
  )

  expect((await storage.getLastEventVersion(event.metadata))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)
  // Its earlier events left with a synchronisation: the version goes on from where the entity is.
  expect((await storage.append(event, 3))._unwrapOrThrow()).toBe(4)
  // No version, one behind and one ahead are each refused. The actual version stays 4 in the
  // messages, so a refusal does not count as an append.
  for (const expected of [undefined, 3, 5]) {
    const refusal = (await storage.append(event, expected))._unsafeUnwrapErr()
    expect(refusal.message).toBe(`Basket=b1 optimistic lock failed: expected version=${expected}, actual version=4`)
  }

  // Reading from version 4 includes version 4 itself. The single pair shows that the refused
  // appends stored nothing, and that the event survives being written and read back.
  const stored: [EntityEvent, number][] = []
  for await (const pair of storage.readEvents(event.metadata, 4)) stored.push(pair)
  expect(stored).toEqual([[event, 4]])
})
