/*
 * Feeds JSON texts to `JsonParts` in pieces of several lengths and expects what `JSON.parse` would
 * give, or its `SyntaxError`.
 */
import { expect, test } from 'vitest'
import { JsonParts } from './JsonParts'

const read = (text: string, pieceLength: number) => {
  const parts = new JsonParts()
  for (let start = 0; start < text.length; start += pieceLength) parts.add(text.slice(start, start + pieceLength))
  return parts.end()
}

const long = <Item>(item: (i: number) => Item) => Array.from({ length: 5000 }, (_, i) => item(i))
/**
 * Runs of 0 to 4. `JSON.stringify` doubles them, so a run of 2 becomes 5 backslashes before a
 * quote inside the text, but 4 before the one that ends it.
 */
const backslashes = (i: number) => '\\'.repeat(i % 5)

test.each([
  [
    'texts full of what separates them',
    { data: long(i => `{"a":"${backslashes(i)}","b":[${i}]}\n",[]{}${backslashes(i)}`) },
  ],
  [
    'lists beside each other',
    { 'a":[': long(i => [i, [`,${i}`], {}]), seq: 7, b: long(i => ({ list: [i, null], '"': '' })), c: [] },
  ],
  ['a long record', { users: Object.fromEntries(long(i => [`user ${i}`, { name: ['Agnès', '😀'] }])), ok: true }],
  ['a list by itself', long(i => ['a', [i], 'a long text so that it would be read in parts'])],
  ['a text', '{"a":[1]}'],
  ['a number', -1.5],
] as [string, unknown][])('reads %s however it comes', (_, value) => {
  for (const text of [JSON.stringify(value), JSON.stringify(value, null, 1)])
    for (const pieceLength of [1, 65_536, text.length]) expect(read(text, pieceLength)).toEqual(value)
})

test('reads nothing else than JSON', () => {
  const text = JSON.stringify({ data: long(i => `a text of some length, number ${i}`), seq: 1 })
  // The text is longer than 100,000 characters, so a part is read before the end. The missing
  // comma after item 20 therefore throws in `add`, the cut at 120,000 only in `end`.
  const damaged = ['<html>', text.slice(0, -1), text.slice(0, 120_000), text.replace('20",', '20"'), `${text}]`]
  for (const wrong of damaged) expect(() => read(wrong, 65_536)).toThrow(SyntaxError)
  expect(read('', 1)).toBeUndefined()
})
