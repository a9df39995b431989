import { InvalidArgument, RuntimeError, toError } from '../errors'
import { isPlainRecord } from '../values/records'
import type { ValueMapper } from '../values/valueMapper'

// A value object is written as its own fields with its class beside them: {"datetime": "…", "$class": "CDateTime"}.
// So every field stays at its own path, where the queries of the local stores look for it.
const CLASS_KEY = '$class'

type Fields = Record<string, unknown>
// Some value classes hide their constructors, so a class is known by its prototype alone.
type ValueClass = { readonly prototype: object }
type WrittenClass = { name: string } & Pick<ValueMapper, 'mapFrom' | 'mapTo'>

const classesByName = new Map<string, WrittenClass>()
const classesByPrototype = new Map<unknown, WrittenClass>()

/**
 * Registers the value classes that reading must restore: `constructors` are written by their own fields, `mappers` by
 * what they make of a value. The keys name the classes in every stored text (class names don't survive a release
 * build), so they must never change.
 */
export function serializable(values: {
  constructors?: Record<string, ValueClass>
  mappers?: Record<string, ValueMapper>
}): void {
  for (const [name, { prototype }] of Object.entries(values.constructors ?? {})) {
    register(prototype, {
      name,
      mapFrom: value => value,
      mapTo: fields => Object.assign(Object.create(prototype), fields),
    })
  }
  for (const [name, { type, mapFrom, mapTo }] of Object.entries(values.mappers ?? {})) {
    register(type.prototype, { name, mapFrom, mapTo })
  }
}

function register(prototype: unknown, written: WrittenClass) {
  classesByName.set(written.name, written)
  classesByPrototype.set(prototype, written)
}

export const serializer = {
  /** JSON text of plain data and registered values. Throws on an instance of any other class: it could not come back. */
  serialize(value: unknown): string {
    return JSON.stringify(toPlain(value))
  },

  /** The value that `serialize` was given. Throws `InvalidArgument` on a damaged text. */
  deserialize<T = unknown>(text: string): T {
    try {
      return restore(JSON.parse(text)) as T
    } catch (thrown) {
      throw toError(thrown, InvalidArgument)
    }
  },
}

function toPlain(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(toPlain)

  const written = classesByPrototype.get(Object.getPrototypeOf(value))
  if (written) {
    const fields = fieldsToPlain(written.mapFrom(value))
    fields[CLASS_KEY] = written.name
    return fields
  }
  // Written as ISO text, which every reader of a date-time takes.
  if (value instanceof Date) return value
  if (!isPlainRecord(value)) throw new RuntimeError(`${value.constructor.name} is not registered with the serializer`)

  const fields = fieldsToPlain(value)
  // A list is never the name of a class: data that happen to use the key come back as they were.
  if (CLASS_KEY in fields) fields[CLASS_KEY] = [fields[CLASS_KEY]]
  return fields
}

function fieldsToPlain(record: unknown): Fields {
  const plain: Fields = {}
  for (const [key, value] of Object.entries(record as Fields)) plain[key] = toPlain(value)
  return plain
}

/**
 * Restores what `JSON.parse` gave, in place: this runs for every entity that is loaded. Other writers put null where a
 * field has no value, so such a field is left out.
 */
function restore(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) {
    for (let i = 0; i < value.length; i++) value[i] = restore(value[i])
    return value
  }

  const record = value as Fields
  for (const key in record) {
    const field = record[key]
    if (typeof field !== 'object') continue
    // Copied onto an object, a field of the first name would replace the object's prototype.
    if (key === '__proto__' || field === null) delete record[key]
    else record[key] = restore(field)
  }
  return CLASS_KEY in record ? restoreClass(record) : record
}

function restoreClass(record: Fields): unknown {
  const { [CLASS_KEY]: name, ...fields } = record
  if (Array.isArray(name)) {
    record[CLASS_KEY] = name[0]
    return record
  }
  const written = classesByName.get(name as string)
  if (!written) throw new InvalidArgument(`Unknown class '${name}' in a serialized value`)
  return written.mapTo(fields)
}
