/*
 * Runs zod schemas so that a failure is returned as `ValidationFailed`, with a readable message
 * and the original error in its options, and offers a schema for boolean-like values.
 */
import { z } from 'zod'
import { ValidationFailed } from '../errors'
import { err, ok, type Result } from '../result'

/** The schema's output: defaults filled in, conversions applied. The value itself stays as it is. */
export function parseSchema<Schema extends z.ZodType>(schema: Schema, value: unknown): Result<z.output<Schema>> {
  const parsed = schema.safeParse(value)
  if (parsed.success) return ok(parsed.data)
  return err(new ValidationFailed(z.prettifyError(parsed.error), { errors: parsed.error }))
}

/**
 * Keys match by type as well as value, so 1 and '1' need entries of their own, and 'TRUE' is
 * refused.
 */
const BOOLEAN_LIKE = new Map<unknown, boolean>([
  [true, true],
  ['true', true],
  [1, true],
  ['1', true],
  [false, false],
  ['false', false],
  [0, false],
  ['0', false],
])

export const ZodBoolean = z
  .custom<boolean | 'true' | 'false' | 0 | 1 | '0' | '1'>(value => BOOLEAN_LIKE.has(value), 'Invalid boolean value')
  .transform(value => BOOLEAN_LIKE.get(value) === true)
