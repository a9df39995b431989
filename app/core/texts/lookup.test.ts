/*
 * Checks lookups against the real text table, so a changed text there can fail a case here.
 */
import { describe, expect, it } from 'vitest'
import { lookUp, type TextValues } from './lookup'

describe('a lookup', () => {
  // Exactly 1 asks for the singular, so 0 and 1.5 don't. A value goes in literally and isn't
  // searched for placeholders again, an undefined value leaves a gap, and a key that leads to a
  // branch counts as missing.
  it.each<[string, TextValues | undefined, string]>([
    ['common.barrels', { count: 1 }, '1 barrel'],
    ['common.barrels', { count: 0 }, '0 barrels'],
    ['common.barrels', { count: 1.5 }, '1.5 barrels'],
    ['hub.checkInEmpty.barrelsAvailableTitle', { count: 1 }, 'barrel available'],
    ['common.weight', { count: 1 }, '1 kg'],
    ['common.weight', { count: 1500 }, '1500 kg'],
    ['general.ago.ago', { label: '<b>$& {{label}} & co</b>' }, '<b>$& {{label}} & co</b> ago'],
    ['general.barrelInfo.pickedUpAt', { date: '1 May', time: undefined }, ' on 1 May at '],
    ['general.juteBags.storageType.grid-cell', undefined, 'Grid Cell'],
    ['general.ago', undefined, 'general.ago'],
    ['no.such.key', undefined, 'no.such.key'],
  ])('of %s with %o gives "%s"', (key, values, text) => {
    expect(lookUp(key, values)).toBe(text)
  })

  it('of a missing key gives the default text, with its values', () => {
    expect(lookUp('no.such.key', { name: 'Ama' }, 'Hello {{ name }}')).toBe('Hello Ama')
  })
})
