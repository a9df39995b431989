import { type EventContextConfiguration, entityManager, type StaticEventContext } from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import type { SqlDriver } from '../sqlite'
import { EntityStorageAdapter, LockedEventStorage, WriteLock } from '../storage'
import { SqliteEntityStorage, SqliteEventStorage } from '../stores'

export type ClientOnDisk = ReturnType<typeof startOnDisk>

/** Starts the entity manager over the real stores, as the client does. The entity classes are registered after it. */
export function startOnDisk(driver: SqlDriver, context: StaticEventContext = contexts.system) {
  startInMemory(context)
  return moveToDisk(driver, context)
}

/** As `startOnDisk`, for an entity manager that has begun in memory and keeps its classes. */
export function moveToDisk(driver: SqlDriver, context: StaticEventContext = contexts.system) {
  const events = new SqliteEventStorage(driver)
  const entities = new SqliteEntityStorage(driver)
  const refusals: Error[] = []
  const lock = new WriteLock(error => refusals.push(error))
  const storage = new EntityStorageAdapter(entities, lock, events)
  const lockedEvents = new LockedEventStorage(events, lock, fullId => storage.findVersion(fullId))
  const unwritten: Error[] = []
  entityManager.init(lockedEvents, storage, { onFailedFlush: error => unwritten.push(error) })

  const signIn = (user: NonNullable<EventContextConfiguration['context']>) => {
    entityManager().setEventContext({ context: user })
    events.setUserId(user.userId)
    entities.setUserId(user.userId)
    storage.reset()
  }
  signIn(context)
  return { events, entities, lock, storage, lockedEvents, refusals, unwritten, signIn }
}
