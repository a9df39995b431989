/*
 * Checks that the serializer gives back what it was given and refuses what it can't restore. One
 * value class is registered by its constructor and two by mappers, before any test runs; another
 * class stays unregistered on purpose. Most cases go through text and back, while others start
 * from handwritten text to show how damaged or foreign input is read.
 */
import { describe, expect, it } from 'vitest'
import { InvalidArgument } from '../errors'
import { CDateTime, DatetimeMapper } from '../values/datetime'
import { CDuration, DurationMapper } from '../values/duration'
import { serializable, serializer } from './serializer'

class Price {
  constructor(
    readonly currency: string,
    readonly cents: number,
  ) {}

  toString() {
    return `${this.cents} ${this.currency}`
  }
}

class Unknown {
  value = 1
}

serializable({
  constructors: { Price },
  mappers: { CDateTime: DatetimeMapper, CDuration: DurationMapper },
})

const roundTrip = (value: unknown) => serializer.deserialize(serializer.serialize(value))

describe('serializer', () => {
  it('restores values wherever they stand', () => {
    // The null inside the list must survive: null fields of a record are dropped on reading, but
    // list items keep their places.
    const state = {
      signedAt: CDateTime.fromISO('2024-05-06T10:00:00.123+03:00'),
      prices: [new Price('UGX', 1250), null, [new Price('USD', 1)]],
      limits: { fermentation: CDuration.fromMillis(1500) },
      note: 'line one\nline two',
    }

    const restored = roundTrip(state) as typeof state
    expect(restored.signedAt).toBeInstanceOf(CDateTime)
    expect(restored.signedAt.toMillis()).toBe(state.signedAt.toMillis())
    expect(restored.limits.fermentation.toMillis()).toBe(1500)
    expect(restored.prices).toEqual(state.prices)
    // Needs the method from the prototype; a plain object with equal fields would not print this.
    expect(String(restored.prices[0])).toBe('1250 UGX')
    expect(restored.note).toBe(state.note)
  })

  it('keeps the fields of a value at their own path', () => {
    // `gone` is missing from the text because JSON leaves out undefined fields.
    const text = serializer.serialize({
      signedAt: CDateTime.fromMillis(0),
      price: new Price('UGX', 5),
      gone: undefined,
    })
    expect(JSON.parse(text)).toEqual({
      signedAt: { datetime: '1970-01-01T00:00:00.000Z', $class: 'CDateTime' },
      price: { currency: 'UGX', cents: 5, $class: 'Price' },
    })
  })

  // On writing, the value under `$class` is wrapped in a list, and reading unwraps one level. So
  // 'Price' travels as ['Price'] and ['Price'] as [['Price']], and neither is taken for a class
  // name.
  it.each([{ $class: 'Price', cents: 1 }, { $class: ['Price'] }, { $class: { $class: 'x' } }])(
    'leaves data alone that look like a value: %j',
    data => expect(roundTrip(data)).toEqual(data),
  )

  // The first two fail in JSON parsing, the last two as names that no class is registered under;
  // callers see the same error type for both.
  it.each(['', '{"a":', '{"$class":"Nobody"}', '{"$class":7}'])('refuses the damaged text %s', text => {
    expect(() => serializer.deserialize(text)).toThrow(InvalidArgument)
  })

  it('reads null as no value, also inside of a value', () => {
    const read = serializer.deserialize('{"paidAt":null,"price":{"currency":"UGX","cents":null,"$class":"Price"}}')
    expect(Object.keys(read as object)).toEqual(['price'])
    expect((read as { price: Price }).price).not.toHaveProperty('cents')
  })

  it('refuses to write what it could not read back', () => {
    expect(() => serializer.serialize({ deep: [new Unknown()] })).toThrow('Unknown is not registered')
  })

  // `JSON.parse` makes `__proto__` an ordinary own field, but `Object.assign` would then set the
  // prototype with it. The second text covers registered classes, which are rebuilt with
  // `Object.assign` and would stop being a `Price`.
  it('lets no text replace the prototype of what it is copied onto', () => {
    const read = serializer.deserialize<object>('{"__proto__":{"isAdmin":true},"a":1}')
    expect(Object.getPrototypeOf(Object.assign({}, read))).toBe(Object.prototype)
    const price = serializer.deserialize('{"__proto__":{"isAdmin":true},"cents":1,"$class":"Price"}')
    expect(price).toBeInstanceOf(Price)
  })
})
