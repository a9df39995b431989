/*
 * Compares the init statements of each database of a handset with the list recorded in
 * shippedStatements.json. Recorded statements must keep their text and place, and new ones may
 * only follow them.
 */
import { expect, test } from 'vitest'
import { contexts } from '@/domain/kernel/testing'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { startHandset } from '../testing/startHandset'
import shippedStatements from './shippedStatements.json'

const CHANGED = `A statement has changed that handsets have run. They never run it again: their tables stay as they are, and
whatever counts on the change fails there, so that nobody can record anything. Put it back, and add another one at the end
of the list, like "ALTER TABLE events ADD COLUMN step TEXT". shippedStatements.json, too, only grows`

const NEW =
  'There is a new statement. Add it to the end of its list in shippedStatements.json, so that nobody changes it later'

const { storage } = startHandset({
  driver: createSqliteDriver({ directory: makeDirectory() }),
  baseUrl: '',
  user: contexts.system,
})

test.each(Object.entries(storage))('what has made the tables of "%s" stays as it was', (name, database) => {
  const shipped: string[] = shippedStatements[name as keyof typeof storage]
  // Runs of whitespace become one space, so a new indentation doesn't count as a change.
  const statements = database.getInitSql().map(sql => sql.replace(/\s+/g, ' '))
  expect(statements.slice(0, shipped.length), CHANGED).toEqual(shipped)
  // Reached only when the recorded part matches, so what differs here is an addition: with 7
  // recorded and 8 present, the eighth fails it.
  expect(shipped, NEW).toEqual(statements)
})
