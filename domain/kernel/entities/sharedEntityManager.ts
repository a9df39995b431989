/*
 * Holds the one entity manager of the process and the registries it is built from. Classes and
 * archivers can be registered before the manager exists, because they are kept in module
 * variables; the first call of `entityManager()` or `init` puts the manager together from them.
 * `init` then gives it its storages and settings, and `reset` drops it, so that the next use
 * builds another.
 */
import { type Archiver, EntityArchiverManager, type SystemUserIdProvider } from '../archivers/EntityArchiverManager'
import type { EntityClass } from './EntityClass'
import { EntityClassRegistry } from './EntityClassRegistry'
import { EntityEventContextProvider, type EventContextConfiguration } from './EntityEventContextProvider'
import type { EntityEventStorage } from './EntityEventStorage'
import { EntityManager, type FailedFlushReporter } from './EntityManager'
import type { EntityStorage } from './EntityStorage'
import { FacilitiesRegistry } from './FacilitiesRegistry'

/**
 * Emptied by `reset` but never replaced, so registrations reach the manager whether they come
 * before or after it is made.
 */
const entityClassRegistry = new EntityClassRegistry()
let archiverManager: EntityArchiverManager | undefined
let manager: EntityManager | undefined

function getManager(): EntityManager {
  manager ??= new EntityManager(
    new EntityEventContextProvider(),
    entityClassRegistry,
    new FacilitiesRegistry(),
    archiverManager,
  )
  return manager
}

interface EntityManagerConfiguration extends EventContextConfiguration {
  systemUserIdProvider?: SystemUserIdProvider
  onFailedFlush?: FailedFlushReporter
}

/** The process's entity manager, made on first use. */
export const entityManager = Object.assign(getManager, {
  register(entityType: string, entityClass: EntityClass): void {
    entityClassRegistry.register(entityType, entityClass)
  },

  /** Only before the manager's first use: a manager made without archivers never archives. */
  registerArchiver(archiver: Archiver): void {
    archiverManager ??= new EntityArchiverManager()
    archiverManager.register(archiver)
  },

  getRegisteredTypes: () => entityClassRegistry.getRegisteredNames(),

  init(events: EntityEventStorage, entities: EntityStorage, configuration: EntityManagerConfiguration = {}): void {
    // The manager takes these two settings itself; the rest describes the event context.
    const { systemUserIdProvider, onFailedFlush, ...contextConfiguration } = configuration
    // When a manager exists already, that same one is set up anew.
    getManager()
      .setEntityEventStorage(events)
      .setEntityStorage(entities)
      .setSystemUserIdProvider(systemUserIdProvider)
      .setFailedFlushReporter(onFailedFlush)
      .setEventContext(contextConfiguration)
  },

  /** Forgets everything, as if the process had just begun. */
  reset(): void {
    // What is pending is still written, but nobody waits for it.
    manager?.flush()
    // A reset before the first use is harmless: there is only this registry to empty.
    entityClassRegistry.reset()
    manager?.eventContextProvider.reset()
    manager?.facilitiesRegistry.reset()
    archiverManager?.reset()
    archiverManager = undefined
    manager = undefined
  },
})
