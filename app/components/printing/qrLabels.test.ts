/*
 * Checks the ZPL of code and signature labels: positions, sizes, escapes and refusals. Expected
 * numbers are written out, so a change to a margin or to the magnification shows up here.
 */
import { expect, it } from 'vitest'
import { encodePng } from '@/app/kit/pixels'
import { buildQrCodeLabel, buildSignatureLabel } from './qrLabels'
import { qrModuleCount } from './qrModules'

const batch = 'Batch:017f22e2-79b0-7cc3-98c4-dc0c0c07398f'

it('sets a code and its caption on a label', () => {
  // The code has 29 squares at 10 dots, so x is (576 - 290) / 2 = 143. The caption stands at 32 +
  // 290 + 48 + 32 = 402, and the length is 402 + 48 + 32 = 482.
  expect(buildQrCodeLabel({ payload: batch, caption: 'KUM-BAT-07-20250314' })._unwrapOrThrow()).toBe(`^XA
^CI28
^PW576
^LL482
^FO143,32^BQN,2,10^FH^FDMA,Batch:017f22e2-79b0-7cc3-98c4-dc0c0c07398f^FS
^FO0,402^FB576,1,0,C^A0N,48,48^FH^FDKUM-BAT-07-20250314^FS
^XZ`)
})

it('escapes what the printer would take for its own', () => {
  const label = buildQrCodeLabel({ payload: '_5E', caption: 'A_B^C~D' })._unwrapOrThrow()
  expect(label).toContain('^FDMA,_5F5E^FS')
  expect(label).toContain('^FDA_5FB_5EC_7ED^FS')
})

it.each([
  { length: 1, modules: 21, field: '^FO183,32^BQN,2,10' },
  { length: 200, modules: 57, field: '^FO89,32^BQN,2,7' },
  { length: 2331, modules: 177, field: '^FO111,32^BQN,2,2' },
])('makes a code of $modules squares as large as the label allows', ({ length, modules, field }) => {
  const payload = 'x'.repeat(length)
  expect(qrModuleCount(payload)._unwrapOrThrow()).toBe(modules)
  // 57 squares get floor(420 / 57) = 7 dots each, 399 in all, and x = 88.5 rounds to 89. For 21
  // squares the quotient 20 is capped at 10.
  expect(buildQrCodeLabel({ payload, caption: '' })._unwrapOrThrow()).toContain(`\n${field}^`)
})

it('refuses a text that no code can hold', () => {
  expect(buildQrCodeLabel({ payload: '', caption: '' }).isErr()).toBe(true)
  expect(buildQrCodeLabel({ payload: 'x'.repeat(2332), caption: '' }).isErr()).toBe(true)
})

it('sets a signature above a code', async () => {
  // Black at the left, white at the right: each dot becomes 22 x 22.
  const row = [...Array(10).fill([0, 0, 0, 255]), ...Array(10).fill([255, 255, 255, 255])].flat()
  const signature = encodePng({ width: 20, height: 10, rgba: new Uint8Array(Array(10).fill(row).flat()) })
  const lines = (await buildSignatureLabel({ signature, payload: batch }))._unwrapOrThrow().split('\n')
  // Of 440 dots a row, 220 are black: 27 full bytes and half of the next, then 27 empty bytes, 55
  // together.
  const printedRow = `${'ff'.repeat(27)}f0${'00'.repeat(27)}`
  expect(lines).toEqual([
    '^XA',
    '^CI28',
    '^PW576',
    '^LL654',
    '^FO68,32^GFA,12100,12100,55,',
    ...Array(219).fill(printedRow),
    `${printedRow}^FS`,
    expect.stringMatching(/^\^FO143,284\^BQN,2,10\^FH\^FDMA,Batch:/),
    '^XZ',
  ])
  expect(await buildSignatureLabel({ signature: 'bm8=', payload: batch })).toMatchObject({
    error: { message: 'Failed to decode image' },
  })
})
