export type { SqlConnection, SqlDriver, SqlHandle, SqlParam, SqlRow } from './driver'
