export type { OpenOptions, SqlConnection, SqlDriver, SqlHandle, SqlParam, SqlResult, SqlRow } from './driver'
export { SqliteError } from './SqliteError'
