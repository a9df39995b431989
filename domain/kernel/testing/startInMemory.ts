import { serializable } from '../codecs/serializer'
import type { StaticEventContext } from '../entities/EventContext'
import { kernelValues } from '../entities/kernelValues'
import { entityManager } from '../entities/sharedEntityManager'
import { contexts, testFacility } from './contexts'
import { InMemoryEntityStorage } from './InMemoryEntityStorage'
import { InMemoryEventStorage } from './InMemoryEventStorage'

/**
 * Starts the entity manager anew over empty storages, with a user signed in at the test facility. The entity classes
 * are forgotten: register them after it.
 */
export function startInMemory(context: StaticEventContext = contexts.system) {
  entityManager.reset()
  serializable(kernelValues)
  const events = new InMemoryEventStorage()
  const entities = new InMemoryEntityStorage()
  entityManager.init(events, entities, { context })
  entityManager().facilitiesRegistry.register(testFacility)
  return { events, entities }
}
