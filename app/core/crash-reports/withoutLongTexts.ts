const LONGEST_TEXT = 200

const isPlain = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

const shorten = (value: unknown): unknown => {
  if (typeof value === 'string' && value.length > LONGEST_TEXT) return `(${value.length} characters)`
  if (Array.isArray(value)) return value.map(shorten)
  return isPlain(value) ? withoutLongTexts(value) : value
}

/** A long text is a picture or a whole document: a farmer's signature, for one. It's nobody's business elsewhere. */
export const withoutLongTexts = (details: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(Object.entries(details).map(([name, value]) => [name, shorten(value)]))
