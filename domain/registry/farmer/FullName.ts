/*
 * Checks the parts of a person's name and holds them in an immutable value, reached only through
 * construct, which reports a bad name as a failed Result.
 */
import { z } from 'zod'
import { parseSchema, type Result } from '@/domain/kernel'

export const TOKEN_MIN_LENGTH = 1
export const TOKEN_MAX_LENGTH = 100
export const FULL_NAME_MAX_LENGTH = 255

const NameTokenSchema = z.string().trim().min(TOKEN_MIN_LENGTH).max(TOKEN_MAX_LENGTH)

export const FullNameSchema = z.strictObject({
  first: NameTokenSchema,
  last: NameTokenSchema,
  full: z.string().trim().min(TOKEN_MIN_LENGTH).max(FULL_NAME_MAX_LENGTH).optional(),
  nick: z.string().optional(),
})
export type FullNameRecord = z.input<typeof FullNameSchema>

/** A person's name. Its parts stay as they were written, since names are compared exactly. */
export class FullName {
  private constructor(
    readonly first: string,
    readonly last: string,
    readonly full?: string,
    readonly nick?: string,
  ) {}

  /**
   * Length limits count trimmed text, yet the trimmed output is dropped: ' Ann ' passes as 3
   * characters and keeps its spaces, while a blank first name fails.
   */
  static construct({ first, last, full, nick }: FullNameRecord): Result<FullName> {
    return parseSchema(FullNameSchema, { first, last, full, nick }).map(() => new FullName(first, last, full, nick))
  }

  getFullName(): string {
    return this.full || `${this.first} ${this.last}`
  }
}
