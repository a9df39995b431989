import type { ResultAsync } from '@/domain/kernel'
import type { DatabaseFiles } from './sqlite/DatabaseFiles'
import type { SqliteEventStorage } from './stores'

const EVENTS = 'events.sqlite'
const ENTITIES = 'entities.sqlite'

/** Whether the server has all that is in the database. The others may hold work that exists nowhere else. */
export const isCopyOfServer = (database: string): boolean => [ENTITIES, 'facility-data.sqlite'].includes(database)

/** Puts an empty file in the place of a damaged one from the next start on. The damaged one is kept. */
export function replaceDatabase(database: string, files: DatabaseFiles, events: SqliteEventStorage): ResultAsync<void> {
  // Of states without their events, the server would refuse every later change.
  if (database === EVENTS) return files.setAside(EVENTS, ENTITIES)
  // What was recorded since the last synchronisation is laid over the empty file as a whole.
  if (database === ENTITIES) return events.markAllUnwritten().andThen(() => files.setAside(ENTITIES))
  return files.setAside(database)
}
