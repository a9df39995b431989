type Method = (...args: never[]) => unknown

/** The fields of an object that hold data, without its methods. */
type DataFields<T> = { [K in keyof T as T[K] extends Method ? never : K]: T[K] }

/** Whether the object is a record and no instance of a class, in whatever script context it was made. */
export function isPlainRecord(value: object): boolean {
  const prototype = Object.getPrototypeOf(value)
  return prototype === null || Object.getPrototypeOf(prototype) === null
}

/** Whether the record holds a value under the key. */
export function has<K extends PropertyKey, R extends object>(
  key: K,
  record: R,
): record is R & { [P in K]: P extends keyof R ? NonNullable<R[P]> : unknown } {
  const value = (record as Record<PropertyKey, unknown>)[key]
  return value !== undefined && value !== null
}

/** The object's own data fields as a record of their own. */
export function justProps<T extends object>(object: T): DataFields<T>
export function justProps<T extends object>(object: T, filter: (key: string) => boolean): Partial<DataFields<T>>
export function justProps(object: object, filter?: (key: string) => boolean): Record<string, unknown> {
  const props: Record<string, unknown> = {}
  for (const key of Object.keys(object)) {
    const value = (object as Record<string, unknown>)[key]
    if (typeof value !== 'function' && (!filter || filter(key))) props[key] = value
  }
  return props
}

export function mapRecord<K extends string, V, Mapped>(
  record: Readonly<Record<K, V>>,
  map: (value: V, key: K) => Mapped,
): Record<K, Mapped> {
  const entries = Object.entries<V>(record).map(([key, value]) => [key, map(value, key as K)])
  return Object.fromEntries(entries)
}
