/*
 * Builds a whole label and compares it field by field, then checks the line breaking and the logo
 * data behind it. Each y follows from the heights above it, so a changed height or an added line
 * in the template shifts the expected values after it.
 */
import { expect, it } from 'vitest'
import { note } from '../testing/note'
import { buildGrnLabel } from './buildGrnLabel'
import { TAPRO_LOGO } from './logo'
import { CHARS_PER_LINE, wrapText } from './textSizes'

it('lays out a note', async () => {
  // A line in the normal font, which moves y by 24. Underscores and other special characters must
  // be given in their escaped form.
  const text = (y: number, line: string, alignment = 'L') =>
    `^FO24,${y}^ADN,18,10^FB528,1,0,${alignment}^FH^FD${line}^FS`
  const dashes = (y: number) => `^FO24,${y}^ABN,11,7^FB528,1,0,C^FD${'- '.repeat(36)}-^FS`

  // With 25 modules the code takes 25 * 8 + 48 = 248 dots, from 470 to 718. Empty values take no
  // line: "Evacuated by:" at 1110 is followed by three gaps of 24, and the dashes come at 1206.
  // The last line ends at 2096 + 24 = 2120, and the margin of 48 makes the length 2168.
  expect((await buildGrnLabel(note, 25))._unwrapOrThrow().split('\n')).toEqual([
    '^XA',
    '^CI28',
    '^PW576',
    '^LL2168',
    expect.stringMatching(/^~DGR:TAPRO\.GRF,600,20,[0-9a-f]{1200}$/),
    '^FO125,120^XGR:TAPRO.GRF,2,2^FS',
    '^FO24,204^AFN,26,13^FB528,1,0,C^FH^FDGOODS RECEIVED NOTE^FS',
    text(262, 'TAPRO COCOA', 'C'),
    text(310, 'EMAIL: kumba@tapro.example', 'C'),
    text(358, 'Cell no: 600 000 001 /', 'C'),
    text(382, '600 000 002', 'C'),
    dashes(430),
    '^FO188,470^BQN,2,8^FH^FDMA,$a_5Fb^FS',
    text(718, '017f22e2-79b0-7cc3-98c4-dc0c0c07398f', 'C'),
    text(766, 'Date: 2025-03-14 09:05'),
    text(790, 'Branch: Kumba'),
    text(814, 'Product: Wet cocoa'),
    dashes(862),
    text(902, 'Farmer name:'),
    text(926, 'Ama_5FNgo'),
    text(950, 'Region:'),
    text(974, 'Village: Mukonje'),
    text(998, 'MoMo no: 237650000001'),
    text(1022, 'Farmer ID: dc0c0c07398f'),
    dashes(1070),
    text(1110, 'Evacuated by:'),
    dashes(1206),
    text(1246, 'Farm name: Ü_5F_5E_7E & Söhne'),
    text(1270, 'Plot ID: 0c07398fdc0c'),
    text(1318, 'Barrels                   Dry wt      Total,'),
    text(1342, 'received:             per barrel          kg'),
    text(1390, '1 X 25L                     8.25        8.25'),
    text(1414, '3 X 50L                     16.5       49.50'),
    text(1462, 'Not fully filled: 42.5L                 14.03'),
    text(1510, 'Farm name: Hill'),
    text(1534, 'Plot ID: 398fdc0c0c07'),
    text(1582, 'Farm name: River'),
    text(1606, 'Plot ID: 0c07dc0c398f'),
    text(1654, 'Barrels                   Dry wt      Total,'),
    text(1678, 'received:             per barrel          kg'),
    text(1726, '1 X 50L                     16.5       16.50'),
    text(1774, 'Total dry weight eq.:               71.78 kg'),
    text(1798, 'Price per kg:                    1500.00 XAF'),
    '^FO24,1846^GB528,6,6^FS',
    '^FO24,1892^ADN,18,10^FB160,1,0,L^FH^FDTotal price:^FS',
    '^FO154,1892^A0N,78,36^FB398,1,0,R^FH^FD1234567.89 XAF^FS',
    text(2008, "Farmer's Signature:"),
    dashes(2056),
    text(2096, 'Thank you', 'C'),
    '^XZ',
  ])
})

it('breaks long lines at blanks and leaves long words whole', () => {
  // 528 dots divided by 10 for each character, rounded down.
  expect(CHARS_PER_LINE).toBe(52)
  const word = 'x'.repeat(25)
  // Two words and a blank make 51 characters, and a third word would make 77.
  expect(wrapText(`${word} ${word} ${word}`, 52)).toEqual([`${word} ${word}`, word])
  expect(wrapText('x'.repeat(60), 52)).toEqual(['x'.repeat(60)])
  // The long word fits beside neither neighbour, so it gets a line of its own.
  expect(wrapText(`a ${'x'.repeat(60)} b`, 52)).toEqual(['a', 'x'.repeat(60), 'b'])
})

it('keeps a logo of the size that it says', () => {
  const { rows, width, height, widthBytes, bytes } = TAPRO_LOGO
  expect(rows).toHaveLength(height)
  expect(bytes).toBe(height * widthBytes)
  // One digit stands for four dots, and the closing 0 fills the row up to whole bytes.
  for (const row of rows) expect(row).toMatch(new RegExp(`^[0-9a-f]{${width / 4}}0$`))
})
