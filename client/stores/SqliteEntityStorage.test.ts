/*
 * Checks the entity storage against a real SQLite file that holds three farmers: finding,
 * counting, adding up, reading single fields, keeping users apart, and refusing malformed input.
 * The tests share one store, and the user set on it decides whose rows each call sees. A test that
 * switches the user or writes entities must therefore leave the first user's farmers as they were
 * for those that follow.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import {
  type AnyQuery,
  CDateTime,
  EntityId,
  type FullEntityId,
  NotFound,
  type Total,
  type TotalsOf,
} from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { DatetimeProvider } from '../context/DatetimeProvider'
import { createSqliteDriver } from '../sqlite/sqliteDriver.node'
import { makeDirectory } from '../testing/directories'
import { SqliteEntityStorage } from './SqliteEntityStorage'

const { tenantId, facilityId, userId } = contexts.driver
const here = { tenantId, facilityId }
/**
 * The tenant is the same, so only the facility can keep the two apart.
 */
const elsewhere = { tenantId, facilityId: EntityId().generate() }

/**
 * The differences matter to the conditions below. One `grnId` is null and another is absent, and
 * both count as having no value. Two labels differ only where `_` would match any character in a
 * LIKE pattern, and the third holds a quote and a percent sign. Bojo has no `isActive`, so asking
 * for false must not find him.
 */
const farmers = {
  john: { name: { first: 'John', full: 'John Bosco' }, isActive: true, age: 12, label: 'A1_2B', grnId: 'g1' },
  mary: { name: { first: 'Mary', full: 'Mary Jones' }, isActive: false, age: 30, label: 'A1x2B', grnId: null },
  bojo: { name: { first: 'Bojo', full: 'Bojo' }, at: { type: 'farmer', id: 'f1' }, age: 9, label: "O'Neil%" },
}
type Name = keyof typeof farmers
/**
 * Sorted, so that ordering by `id` gives john, mary, bojo although the ids are random.
 */
const [john = '', mary = '', bojo = ''] = [1, 2, 3].map(() => EntityId().generate()).toSorted()
const ids: Record<Name, EntityId> = { john, mary, bojo }
const nameOf = new Map(Object.entries(ids).map(([name, id]) => [id, name]))

const store = new SqliteEntityStorage(createSqliteDriver({ directory: makeDirectory() }))
const fullIdOf = (name: Name, context = here): FullEntityId => ({
  entityType: 'Farmer',
  entityId: ids[name],
  ...context,
})

beforeAll(async () => {
  store.setUserId(userId)
  for (const [name, props] of Object.entries(farmers)) {
    const stored = await store.upsert({
      fullEntityId: fullIdOf(name as Name),
      serializedProps: JSON.stringify(props),
    })
    // A failed upsert comes back as a value and doesn't throw. Unwrapping it stops the run here
    // instead of letting later tests fail for want of a farmer.
    stored._unsafeUnwrap()
  }
})

/**
 * Gives names in the order in which the store returned the rows, so that expectations can be read
 * without ids.
 */
async function find(condition: AnyQuery | EntityId[], context = here) {
  const found = await store.fetchMany('Farmer', context, condition)
  return found._unsafeUnwrap().map(({ fullEntityId }) => nameOf.get(fullEntityId.entityId))
}

// Each condition is a function and gives a new object per call. The long list has 40,002 ids, more
// than the 30,000 that go into one statement, but only two distinct ones, so each farmer must come
// back once. With `~`, "jo" finds John and the second word of "Mary Jones", but not the middle of
// "Bojo". In the order of values 30, 9, John's 12 is not listed and comes last.
test.each<[what: string, condition: () => AnyQuery | EntityId[], found: Name[]]>([
  ['nothing asked', () => ({}), ['john', 'mary', 'bojo']],
  ['ids', () => [ids.mary, ids.john, ids.mary], ['john', 'mary']],
  ['no ids', () => [], []],
  ['more ids than SQLite binds', () => [ids.john, ...Array(40_000).fill(ids.bojo), ids.john], ['john', 'bojo']],
  ['the key id', () => ({ id: ids.bojo }), ['bojo']],
  ['the key id with a list', () => ({ id: [ids.mary, ids.john], age: 30 }), ['mary']],
  ['a nested id', () => ({ at: { type: 'farmer', id: 'f1' } }), ['bojo']],
  ['a dotted path', () => ({ 'name.first': 'Mary' }), ['mary']],
  ['a field without value', () => ({ grnId: undefined }), ['mary', 'bojo']],
  ['any of a list', () => ({ age: [9, 12] }), ['john', 'bojo']],
  ['any of nothing', () => ({ age: [] }), []],
  ['true', () => ({ isActive: true }), ['john']],
  ['false', () => ({ isActive: false }), ['mary']],
  ['a text for a number', () => ({ age: '12' }), []],
  ['the beginning of a word', () => ({ name: [{ '~first': 'jo' }, { '~full': 'jo' }] }), ['john', 'mary']],
  ['a text inside, taken literally', () => ({ '%label': '1_2' }), ['john']],
  ['a percent sign', () => ({ '%label': '%' }), ['bojo']],
  ['a value that looks like SQL', () => ({ label: "' OR 1=1 --" }), []],
  ['a key that looks like SQL', () => ({ "x') IS NULL OR 1=1 --": 1 }), []],
  ['a path that looks like SQL', () => ({ at: { "x') IS NULL OR 1=1 --": 1 } }), []],
  ['newest first', () => ({ $orderBy: ['age DESC'] }), ['mary', 'john', 'bojo']],
  ['a direction that is none', () => ({ $orderBy: ['age sideways'] }), ['bojo', 'john', 'mary']],
  ['a field that looks like SQL', () => ({ $orderBy: ["x',1);--", 'id'] }), ['john', 'mary', 'bojo']],
  ['an order of values', () => ({ $orderBy: [{ field: 'age', order: [30, 9] }] }), ['mary', 'bojo', 'john']],
  ['a page', () => ({ $orderBy: ['age'], $limit: 1, $offset: 1 }), ['john']],
  ['no limit', () => ({ $orderBy: ['age'], $limit: 0 }), ['bojo', 'john', 'mary']],
])('finds and counts by %s', async (_what, condition, found) => {
  const isOrdered = '$orderBy' in condition()
  // Without `$orderBy` no order is promised, so both sides are sorted before they are compared.
  const inOrder = (names: (string | undefined)[]) => (isOrdered ? names : names.toSorted())
  expect(inOrder(await find(condition()))).toEqual(inOrder(found))
  const isPage = '$offset' in condition()
  // Counting disregards the page: the page of one farmer still counts all 3.
  expect((await store.count('Farmer', here, condition()))._unsafeUnwrap()).toBe(isPage ? 3 : found.length)
})

// Without `of`, or with a field that nobody has, the sum is 0 while the count still holds. The
// page in the second row would skip its only match, John, if totals heeded it. In the first row
// only Bojo has an `at.id`, which gives a count of 1 and a sum of 9.
test.each<[string, TotalsOf, AnyQuery, [string, Total][]]>([
  ['all but those without a value', { by: 'at.id', of: 'age' }, {}, [['f1', { count: 1, sum: 9 }]]],
  ['no page of them', { by: 'name.first' }, { age: 12, $limit: 1, $offset: 1 }, [['John', { count: 1, sum: 0 }]]],
  ['nothing', { by: 'label', of: 'age' }, { age: 99 }, []],
  ['a number that nobody has', { by: 'name.first', of: 'height' }, { age: 30 }, [['Mary', { count: 1, sum: 0 }]]],
  ['a path that looks like SQL', { by: "x') FROM entities --" }, {}, []],
])('adds up %s', async (_what, totalsOf, condition, totals) => {
  expect([...(await store.totals('Farmer', totalsOf, here, condition)._unwrapOrThrow())]).toEqual(totals)
})

test('gives some fields of entities, without those that have none', async () => {
  const fieldsOf = async (...fields: string[]) => {
    const unknown = EntityId().generate()
    // Mary is asked for twice and one id belongs to nobody; neither may add an entry to the
    // result.
    const found = await store.fetchFields('Farmer', fields, here, [ids.mary, unknown, ids.bojo, ids.mary])
    return Object.fromEntries([...found._unwrapOrThrow()].map(([id, state]) => [nameOf.get(id), state]))
  }
  const { mary: known, bojo: other } = farmers
  // The first field decides who is in the result. Both have a name, so both appear, each without
  // the fields that are null or absent.
  expect(await fieldsOf('name', 'grnId', 'at')).toEqual({
    mary: { name: known.name },
    bojo: { name: other.name, at: other.at },
  })
  // With `grnId` first, Mary's null and Bojo's missing value leave nobody.
  expect(await fieldsOf('grnId')).toEqual({})
  expect(await fieldsOf("x') FROM entities --")).toEqual({})
  expect((await store.fetchFields('Farmer', ['name'], elsewhere, [ids.mary]))._unwrapOrThrow().size).toBe(0)
})

test('sorts by a constant query every time', async () => {
  // Frozen, so that a store which took `$orderBy` or `$limit` out of the caller's object would
  // throw. Asking twice shows that the second query is still sorted and limited.
  const oldest = Object.freeze({ $orderBy: ['age DESC'], $limit: 1 })
  expect([await find(oldest), await find(oldest)]).toEqual([['mary'], ['mary']])
})

test('keeps facilities and users apart', async () => {
  const mine = JSON.stringify({ age: 1 })
  expect(await find({}, elsewhere)).toEqual([])
  // The id exists, but in the other facility, and an id alone is not enough to find an entity.
  expect((await store.fetchOne(fullIdOf('john', elsewhere)))._unsafeUnwrapErr()).toBeInstanceOf(NotFound)

  store.setUserId(contexts.analyst.userId)
  expect(await find({})).toEqual([])
  // The same entity id under another user makes a second row, because the primary key is user and
  // entity together.
  await store.upsert({ fullEntityId: fullIdOf('john'), serializedProps: mine })
  await store.storeLastSyncSeq(42)
  await store.eraseUserData()
  // 42 was stored just before, so 0 shows that erasing took the synchronisation mark along with
  // the entities.
  expect((await store.fetchLastSyncSeq())._unsafeUnwrap()).toBe(0)

  // Back to the first user, both to see that his John outlived the other's upsert and erasure and
  // because the tests below expect him.
  store.setUserId(userId)
  expect(JSON.parse((await store.fetchOne(fullIdOf('john')))._unsafeUnwrap())).toEqual(farmers.john)
})

test('stamps the last synchronisation with the corrected clock', async () => {
  // Only `Date` stands still; timers stay real, so anything asynchronous that waits for one can go
  // on.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 })
  DatetimeProvider.getInstance().setTimeCorrection(90_000)
  await store.storeLastSyncSeq(42)
  // The faked 1,000,000 plus the correction of 90,000 milliseconds.
  const updatedAt = CDateTime.fromMillis(1_090_000)
  expect((await store.getLastSync())._unsafeUnwrap()).toEqual({ userId, seq: 42, updatedAt })
  expect((await store.fetchLastSyncSeq())._unsafeUnwrap()).toBe(42)
  vi.useRealTimers()
})

test('refuses a text that is no JSON and leaves the row as it was', async () => {
  const refused = await store.upsert({ fullEntityId: fullIdOf('john'), serializedProps: '{"age":' })
  // SQLite's `jsonb()` rejects the text while the statement runs, so the update on conflict never
  // happens and John keeps his age of 12. The message names the database file.
  expect(refused._unsafeUnwrapErr().message).toBe('entities.sqlite: malformed JSON')
  expect(await find({ age: 12 })).toEqual(['john'])
})
