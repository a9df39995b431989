/**
 * Turns strings of colours into palettes that are read by tone. A colour carries no label: its
 * place in the string decides its tone, through the lists of tones at the top. The lists also
 * supply the types, so a tone that a palette lacks is refused at compile time. Inserting or moving
 * a tone in a list shifts the meaning of every string read with it.
 */
const TONES = [0, 5, 10, 15, 20, 25, 30, 35, 40, 50, 60, 70, 80, 90, 95, 98, 99, 100] as const
/** The neutral palettes have four more tones, for the surfaces that lie on each other. */
const NEUTRAL_TONES = [0, 5, 10, 15, 20, 25, 30, 35, 40, 50, 60, 70, 80, 87, 90, 92, 94, 95, 96, 98, 99, 100] as const

/**
 * The literal numbers of the list, not just any number, which is what lets the compiler check a
 * lookup.
 */
type Tone = (typeof TONES)[number]
type NeutralTone = (typeof NEUTRAL_TONES)[number]

/**
 * Tone 87 can't be read from this type, but it can from the neutral one.
 */
export type Palette = Readonly<Record<Tone, string>>
export type NeutralPalette = Readonly<Record<NeutralTone, string>>

/**
 * Pairs the tones with the colours by index and puts the '#' in front. In the facility's primary
 * palette the colour at index 6 is 6E3900 and the tone at index 6 is 30, so tone 30 becomes
 * #6E3900.
 */
const byTone = <T extends number>(tones: readonly T[], hexColours: string) => {
  // Splits at single spaces, so a doubled space would add an empty entry and move the later
  // colours up by one tone.
  const hexes = hexColours.split(' ')
  // The cast is needed because Object.fromEntries forgets which keys it was given. It doesn't
  // check the number of colours.
  return Object.fromEntries(tones.map((tone, i) => [tone, `#${hexes[i]}`])) as Record<T, string>
}
/**
 * Expects 18 colours.
 */
const palette = (hexColours: string): Palette => byTone(TONES, hexColours)
/**
 * Expects 22 colours. Index 13 is tone 87 here, but tone 90 in an ordinary palette.
 */
const neutral = (hexColours: string): NeutralPalette => byTone(NEUTRAL_TONES, hexColours)

/** Tonal palettes, darkest tone first. A tone runs from 0 (black) to 100 (white). */
export const colors = {
  facilityPrimary: palette(
    '000000 1F0C00 2F1500 3E1D00 4D2600 5E2F00 6E3900 7F4200 914C00 B56100 DB7600 FE8F1B FFB77E FFDCC3 FFEDE3 FFF8F5 FFFBFF FFFFFF',
  ),
  facilitySecondary: palette(
    '000000 1F0C00 2D1602 392009 462A12 52351C 5F4027 6C4B31 79573C 956F53 B1896A CDA383 EBBE9C FFDCC3 FFEDE3 FFF8F5 FFFBFF FFFFFF',
  ),
  facilityTertiary: palette(
    '000000 290210 370B1A 441525 51202F 5E2B3A 6C3645 7A4151 874D5D A46575 C17E8F DE98A9 FDB2C4 FFD9E0 FFECEF FFF8F8 FFFBFF FFFFFF',
  ),
  facilityNeutral: neutral(
    '000000 121110 1D1B1A 272524 32302F 3D3B3A 484645 545250 605E5C 797675 93908E AEAAA8 CAC6C3 E4D8CC EDE1D4 F3E6DA F8ECDF F5F0ED FEF2E5 FFF8F3 FFFBFF FFFFFF',
  ),
  facilityNeutralVariant: palette(
    '000000 180F08 241912 2F241B 3A2E25 453930 51443B 5E5046 6A5C52 847469 9E8D82 BAA89C D6C3B7 F3DFD2 FFEDE3 FFF8F5 FFFBFF FFFFFF',
  ),
  fieldPrimary: palette(
    '000000 270024 390035 4A0045 5B0555 691661 77236D 85307A 933D87 B056A2 CD6FBD EB89D9 FFACED FFD7F2 FFEBF6 FFF7F9 FFFBFF FFFFFF',
  ),
  fieldSecondary: palette(
    '000000 1D0A1A 291525 341F2F 40293A 4B3446 583F51 644B5D 715669 8B6F83 A6889D C1A2B8 DEBDD3 FBD9F0 FFEBF6 FFF7F9 FFFBFF FFFFFF',
  ),
  fieldTertiary: palette(
    '000000 260600 341004 411A0C 4F2415 5C2F1F 6A3A29 784534 85513F A26955 BF826D DD9C86 FBB69F FFDBCF FFEDE8 FFF8F6 FFFBFF FFFFFF',
  ),
  fieldNeutral: neutral(
    '000000 141012 1F1A1D 292427 342F32 3F3A3D 4B4548 575154 635D60 7C7578 968F92 B1A9AC CDC4C8 E3D7DD ECDFE5 F2E5EB F8EAF0 F8EEF2 FDF0F6 FFF7F9 FFFBFF FFFFFF',
  ),
  fieldNeutralVariant: palette(
    '000000 160F14 21191F 2C2329 372E34 43393F 4E444B 5A4F56 675B62 80747B 9A8D95 B6A7AF D2C2CB EEDEE7 FDECF5 FFF7F9 FFFBFF FFFFFF',
  ),
  red: palette(
    '000000 2D0001 410002 540003 690005 7E0007 93000A A80710 BA1A1A DE3730 FF5449 FF897D FFB4AB FFDAD6 FFEDEA FFF8F7 FFFBFF FFFFFF',
  ),
  green: palette(
    '000000 121200 1D1D00 272700 323200 3E3E00 494900 555500 626200 7B7B1E 959537 B0B04E CCCB67 E8E87F F7F68C FFFEA9 FFFBFF FFFFFF',
  ),
  yellow: palette(
    '000000 1A0F00 271900 352200 422C00 513600 5F4100 6E4C00 7E5700 9E6E00 BE8608 DCA02B FBBB45 FFDEAB FFEED9 FFF8F3 FFFBFF FFFFFF',
  ),
}

/** Opacity in percent to the two digits that make `#RRGGBB` a translucent colour. */
export const colorsOpacity = { 0: '00', 10: '1A', 16: '29', 30: '4D', 50: '80', 90: 'E6' } as const
