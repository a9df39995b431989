/** An immutable language code, such as "en-US". */
export class Language {
  constructor(readonly code: string) {}

  toString(): string {
    return this.code
  }
}
