import { err, InvalidArgument, ok, type Result } from '@/domain/kernel'

// Every country writes its identity numbers in its own way; what they share is letters and digits in groups.
const NATIONAL_ID = /^[A-Za-z0-9]+(?:[ ./-][A-Za-z0-9]+)*$/
const MAX_LENGTH = 50

export class NationalId {
  private constructor(readonly value: string) {}

  static isValid(text: string): boolean {
    return text.length <= MAX_LENGTH && NATIONAL_ID.test(text)
  }

  static fromString(text: string): Result<NationalId> {
    return NationalId.isValid(text) ? ok(new NationalId(text)) : err(new InvalidArgument('Invalid national ID'))
  }

  toString(): string {
    return this.value
  }
}
