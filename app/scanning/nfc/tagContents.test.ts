/*
 * Feeds hand-built tags to the parser and compares the text and uid it gets, or the message of its
 * error. The helpers build text records byte by byte, so that rows can also hold damaged ones.
 */
import { expect, it } from 'vitest'
import type { NfcTag } from '@/app/platform/nfcPlatform'
import { parseTagContents } from './tagContents'

const bytes = (text: string) => [...new TextEncoder().encode(text)]
const record = (payload: readonly number[], type = 'T') => ({ type: bytes(type), payload })
/**
 * The first byte tells the length of the language code that stands before the text: 'B' in 'en'
 * becomes 2, 101, 110, 66.
 */
const text = (text: string, language = 'en') => record([language.length, ...bytes(language + text)])
const id = [0x04, 0xa1, 0xb2, 0xc3, 0xd4, 0xe5, 0xf6]
/**
 * The first four of the seven id bytes, read as one number with the highest byte first.
 */
const uid = 0x04a1b2c3

// In 0x82 the low bits still give the length 2, so 'en' is skipped. Of the cut letters only 0x41,
// the 'A', survives.
it.each<[string, NfcTag | null, object | string]>([
  ['bytes as id', { id, ndefMessage: [text('B1234')] }, { text: 'B1234', uid }],
  ['a short id', { id: [0x04, 0xa1], ndefMessage: [text('B', 'en-GB')] }, { text: 'B', uid: 0x04a1 }],
  ['text as id', { id: '04:bd:c2:f3', ndefMessage: [text('B')] }, { text: 'B', uid: 0x04bdc2f3 }],
  [
    'its text record after others',
    { id, ndefMessage: [record([1, 2], 'Tx'), text('first'), text('second')] },
    { text: 'first', uid },
  ],
  ['the encoding bit set', { id, ndefMessage: [record([0x82, ...bytes('enB')])] }, { text: 'B', uid }],
  ['letters of two and three bytes', { id, ndefMessage: [text('é≈')] }, { text: 'é≈', uid }],
  ['four-byte and cut letters', { id, ndefMessage: [record([0, 0xf0, 0x41, 0xe2, 0x89])] }, { text: 'A', uid }],
  ['an empty record', { id, ndefMessage: [record([])] }, { text: '', uid }],
  ['no records', { id }, { text: '', uid }],
  ['no id', { ndefMessage: [text('B')] }, 'Could not extract manufacturerId'],
  ['an id without digits', { id: '::' }, 'Could not extract manufacturerId'],
  ['nothing', null, 'No tag contents received'],
])('reads a tag with %s', (_, tag, expected) => {
  const contents = parseTagContents(tag)
  expect(contents.isOk() ? contents.value : contents.error.message).toEqual(expected)
})
