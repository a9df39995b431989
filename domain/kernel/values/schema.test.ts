/*
 * Checks that parsing fills in defaults without touching the payload, that a refusal keeps the
 * schema's issues beside the readable message, and which values count as booleans.
 */
import { expect, test } from 'vitest'
import { z } from 'zod'
import { ValidationFailed } from '../errors'
import { parseSchema, ZodBoolean } from './schema'

test('a parsed value has its defaults, a refused one the schema’s own failure', () => {
  const schema = z.strictObject({ litres: z.number(), note: z.string().trim().default('none') })
  const payload = { litres: 20 }
  expect(parseSchema(schema, payload)._unwrapOrThrow()).toEqual({ litres: 20, note: 'none' })
  expect(payload).toEqual({ litres: 20 })

  // A strict object refuses the mere presence of an unknown key, even when its value is undefined.
  const refused = parseSchema(schema, { litres: 20, extra: undefined })._unsafeUnwrapErr()
  expect(refused).toBeInstanceOf(ValidationFailed)
  expect(refused.message).toBe('✖ Unrecognized key: "extra"')
  expect(refused).toMatchObject({ opts: { errors: { issues: [{ code: 'unrecognized_keys', keys: ['extra'] }] } } })
})

// Other words, such as 'yes', are refused and not taken for false.
test('boolean-like values become booleans', () => {
  expect([true, 'true', 1, false, 'false', '0'].map(value => ZodBoolean.parse(value))).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ])
  expect(ZodBoolean.safeParse('yes').error?.issues[0]?.message).toBe('Invalid boolean value')
})
