/** Run at every start, so each statement leaves alone what is there. */
export const schema = [
  // Counts the changes of a tenant's data: a handset asks for what changed after the last one it knows.
  'CREATE TABLE IF NOT EXISTS tenants (id TEXT PRIMARY KEY, last_change INTEGER NOT NULL DEFAULT 0)',
  'CREATE TABLE IF NOT EXISTS regions (id TEXT PRIMARY KEY, tenant_id TEXT NOT NULL, name TEXT NOT NULL)',
  `CREATE TABLE IF NOT EXISTS facilities (
    number INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE, tenant_id TEXT NOT NULL, data TEXT NOT NULL
  )`,
  `CREATE TABLE IF NOT EXISTS users (
    id TEXT PRIMARY KEY, tenant_id TEXT NOT NULL, email TEXT NOT NULL UNIQUE COLLATE NOCASE, password_hash TEXT NOT NULL,
    roles TEXT NOT NULL, first_name TEXT NOT NULL, last_name TEXT NOT NULL, photo_id TEXT
  )`,
  `CREATE TABLE IF NOT EXISTS facility_users (
    facility_id TEXT NOT NULL, user_id TEXT NOT NULL, PRIMARY KEY (user_id, facility_id)
  ) WITHOUT ROWID`,
  `CREATE TABLE IF NOT EXISTS refresh_tokens (
    hash TEXT PRIMARY KEY, replaces TEXT, session_id TEXT NOT NULL, user_id TEXT NOT NULL, valid_until INTEGER NOT NULL
  ) WITHOUT ROWID`,

  `CREATE TABLE IF NOT EXISTS events (
    tenant_id TEXT NOT NULL, id TEXT NOT NULL, entity_id TEXT NOT NULL, version INTEGER NOT NULL, text TEXT NOT NULL,
    PRIMARY KEY (tenant_id, id)
  )`,
  `CREATE TABLE IF NOT EXISTS entities (
    tenant_id TEXT NOT NULL, id TEXT NOT NULL, type TEXT NOT NULL, facility_id TEXT NOT NULL,
    last_change INTEGER NOT NULL, has_ended INTEGER NOT NULL, header TEXT NOT NULL, state TEXT NOT NULL,
    PRIMARY KEY (tenant_id, id)
  )`,
  'CREATE INDEX IF NOT EXISTS entities_by_change ON entities (facility_id, last_change)',

  'CREATE TABLE IF NOT EXISTS files (id TEXT PRIMARY KEY, mime_type TEXT NOT NULL, contents BLOB NOT NULL)',
  'CREATE TABLE IF NOT EXISTS bag_numbers (batch_id TEXT PRIMARY KEY, last INTEGER NOT NULL)',
]
