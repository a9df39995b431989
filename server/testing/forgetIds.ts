import { onTestFinished, vi } from 'vitest'
import { EntityStore } from '../entities/EntityStore'

/**
 * Some servers don't know an event by its id when it is sent again, and take it once more where its version fits. This one
 * doesn't until the test ends.
 */
export function forgetIds(): void {
  const { knowsEvent, save } = EntityStore.prototype
  const knows = vi.spyOn(EntityStore.prototype, 'knowsEvent').mockReturnValue(false)
  const saves = vi.spyOn(EntityStore.prototype, 'save').mockImplementation(function (
    this: EntityStore,
    tenantId,
    entities,
    events,
  ) {
    // Each stands once in the list of events, which tests read.
    const fresh = [...events].filter(({ id }) => !knowsEvent.call(this, tenantId, id))
    return save.call(this, tenantId, entities, fresh)
  })
  onTestFinished(() => {
    knows.mockRestore()
    saves.mockRestore()
  })
}
