export type { DatabaseTrouble } from './DatabaseFiles'
export type { SqlConnection, SqlDriver, SqlHandle, SqlParam, SqlRow } from './driver'
export { isStorageFull } from './SqliteError'
