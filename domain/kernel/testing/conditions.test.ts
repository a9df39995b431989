/*
 * Runs `selectRows` with one query per case and joins the selected ids to a string, so the order
 * is checked along with the choice.
 */
import { expect, it } from 'vitest'
import type { IdsOrAnyQuery } from '../entities/entityQueries'
import { selectRows } from './conditions'

/**
 * The gaps and ties are needed: `c` has no `at`, only `c` has a `grnId`, and `a` and `c` share 50
 * litres.
 */
const rows = [
  {
    entityId: 'a',
    props: { name: 'Mary Jones', litres: 50, place: { type: 'farmer', id: '1' }, at: { datetime: '2' } },
  },
  { entityId: 'b', props: { name: 'John', litres: 25, place: { type: 'transit', id: '1' }, at: { datetime: '3' } } },
  { entityId: 'c', props: { name: 'Bojo', litres: 50, grnId: 'g', place: { type: 'farmer', id: '2' } } },
]

// Ids asked for as "c", "a" come in row order. "jo" is inside all three names but starts a word
// only in "Jones" and "John".
it.each<[IdsOrAnyQuery, string]>([
  [{}, 'abc'],
  [['c', 'a'], 'ac'],
  [[], ''],
  [{ id: 'b' }, 'b'],
  [{ id: ['b', 'c'], litres: 50 }, 'c'],
  [{ litres: '50' }, ''],
  [{ grnId: undefined }, 'ab'],
  [{ litres: [25, 30] }, 'b'],
  [{ litres: [] }, ''],
  [{ place: { type: 'farmer', id: '1' } }, 'a'],
  [{ 'place.id': '1' }, 'ab'],
  [{ place: [{ type: 'transit' }, { id: '2' }] }, 'bc'],
  [{ '%name': 'JO' }, 'abc'],
  [{ '~name': 'jo' }, 'ab'],
  [{ $orderBy: ['at.datetime DESC'] }, 'bac'],
  [{ $orderBy: ['litres', 'id desc'], $limit: 2 }, 'bc'],
  [{ $orderBy: [{ field: 'place.type', order: ['transit'] }], $limit: 1, $offset: 1 }, 'a'],
])('%o selects "%s"', (conditions, selected) => {
  const ids = selectRows(rows, conditions).map(row => row.entityId)
  expect(ids.join('')).toBe(selected)
})
