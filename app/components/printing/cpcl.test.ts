/*
 * Pins the exact CPCL text that the two converters give for text and for a picture, line ends
 * included.
 */
import { expect, it } from 'vitest'
import { encodePng } from '@/app/kit/pixels'
import { imageCplConverter, textCplConverter } from './cpcl'

it('prints a text line by line', () => {
  expect(textCplConverter('A\r\nB')).toBe(
    '! 0 200 200 120 1\r\nSETMAG 0 0\r\nLEFT\r\nTEXT 7 0 0 5 A\r\nTEXT 7 0 0 25 B\r\nPRINT\r\n',
  )
})

it('breaks long lines at blanks', () => {
  const text = ['one  two three', 'a  b', 'unbreakable word', ' '.repeat(9)].join('\n')
  // Cuts off the three lines before the text, then PRINT and the empty piece after the last line
  // end. Without line spacing every line stays at y 5.
  const lines = textCplConverter(text, { maxCharsPerLine: 8, lineSpacing: 0 }).split('\r\n').slice(3, -2)
  expect(lines).toEqual(['one two', 'three', 'a  b', 'unbreakable', 'word', ''].map(line => `TEXT 7 0 0 5 ${line}`))
})

it('prints a picture', async () => {
  // Alpha stays 255 and the colours become 0. Scaled to 8 by 8, each row is one byte, ff.
  const black = new Uint8Array(4 * 16 * 16).fill(255).map((channel, index) => (index % 4 === 3 ? channel : 0))
  const picture = encodePng({ width: 16, height: 16, rgba: black })
  expect(await imageCplConverter(picture, { width: 8, height: 8 })).toMatchObject({
    value: '! 0 200 200 400 1\r\nEG 1 8 10 10 ffffffffffffffff\r\nPRINT\r\n',
  })
  expect((await imageCplConverter('data:image/png;base64,bm8=')).isErr()).toBe(true)
})
