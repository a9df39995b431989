/*
 * Checks that `clone` separates nested lists and records from the original, while instances of
 * classes keep working in the copy.
 */
import { expect, test } from 'vitest'
import { clone } from './clone'
import { CDateTime } from './datetime'
import { Money } from './money'

test('a change of the copy never reaches the original', () => {
  const harvest = { volumes: [{ litres: 20 }], location: { type: 'farmer', since: CDateTime.now() }, grnId: undefined }
  const copy = clone(harvest)
  expect(copy).toStrictEqual(harvest)

  // One write goes into the nested list and one into the nested record; a shallow copy would share
  // both.
  copy.volumes[0] = { litres: 99 }
  copy.location.type = 'transit'
  expect(harvest).toMatchObject({ volumes: [{ litres: 20 }], location: { type: 'farmer' } })
})

test('values keep their class and their operations', () => {
  const copy = clone({ paidAt: CDateTime.fromMillis(5), costs: [new Money('UGX', 200)] })
  expect(copy.paidAt.plus(1).toMillis()).toBe(6)
  expect(copy.costs[0]?.times(2).amount).toBe(400)
})

test('a key from outside cannot replace the prototype', () => {
  // `JSON.parse` makes `__proto__` an ordinary own key, which an object literal would not.
  const copy = clone(JSON.parse('{"__proto__":{"isAdmin":true}}'))
  expect(copy.isAdmin).toBeUndefined()
})
