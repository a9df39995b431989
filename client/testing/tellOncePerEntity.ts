import { onTestFinished, vi } from 'vitest'
import { sdkHttpClient } from '../http'

/** Some servers tell once of an entity, however many of its events they have refused. This one does until the test ends. */
export function tellOncePerEntity(): void {
  const { syncFn } = sdkHttpClient
  const spy = vi.spyOn(sdkHttpClient, 'syncFn').mockImplementation((...request) =>
    syncFn(...request).map(({ conflicts = [], ...answer }) => {
      const byEntity = new Map(conflicts.map(conflict => [conflict.entityId, conflict]))
      return { ...answer, conflicts: [...byEntity.values()] }
    }),
  )
  onTestFinished(() => spy.mockRestore())
}
