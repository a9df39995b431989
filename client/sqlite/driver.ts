/** What a statement may be given. A boolean is stored as 1 or 0, an absent value as NULL. */
export type SqlParam = string | number | boolean | Uint8Array | null | undefined
export type SqlRow = Record<string, string | number | Uint8Array | null>

export interface SqlResult {
  rows: SqlRow[]
  /** The number of rows that the statement inserted, changed or deleted. */
  changes: number
}

export interface SqlHandle {
  execute(sql: string, params?: readonly SqlParam[]): Promise<SqlResult>
}

export interface SqlConnection extends SqlHandle {
  /**
   * Runs the work alone on the connection: everything it wrote is kept, or nothing and its own error comes back.
   * The work uses only the handle it is given; the connection itself would wait for the work to end.
   */
  transaction<T>(work: (tx: SqlHandle) => Promise<T>): Promise<T>
  /** Settles once the file is open and its tables are up to date, or fails with what went wrong. */
  ready(): Promise<void>
  /** Finishes what was asked for before and lets go of the file. */
  close(): Promise<void>
}

export interface OpenOptions {
  name: string
  /** The directory; the engine's own place when absent. */
  location?: string
  /** Statement k runs once in the life of the file. */
  initSql: readonly string[]
}

export interface SqlDriver {
  open(options: OpenOptions): SqlConnection
}
