import enUS from './en-US.json'
import type { TextKey } from './keys'

/** Fill the placeholders of a text. `count` also chooses between singular and plural. */
export type TextValues = { readonly count?: number; readonly [name: string]: string | number | null | undefined }

type Branch = { readonly [member: string]: string | Branch }

function* leavesOf(branch: Branch, path = ''): Generator<[key: string, text: string]> {
  for (const [member, value] of Object.entries(branch)) {
    if (typeof value === 'string') yield [path + member, value]
    else yield* leavesOf(value, `${path}${member}.`)
  }
}

const table = new Map(leavesOf(enUS))

/**
 * The text under a key that may be missing from the table. Then it is the default text,
 * or else the key itself.
 */
export const lookUp = (key: string, values: TextValues = {}, defaultText = key): string => {
  const singular = values.count === 1 ? table.get(`${key}_one`) : undefined
  const text = singular ?? table.get(key) ?? defaultText
  return text.replace(/{{(.+?)}}/g, (placeholder, inner: string) => {
    const name = inner.trim()
    return Object.hasOwn(values, name) ? String(values[name] ?? '') : placeholder
  })
}

/** The text under a key of the table, with its values filled in. */
export const t = (key: TextKey, values?: TextValues): string => lookUp(key, values)
