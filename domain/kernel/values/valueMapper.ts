/** How the value serializer writes and reads the instances of one class. */
export interface ValueMapper<T extends object = object, Plain extends object = object> {
  /** The class itself; a class with a private constructor is fine, since only `mapTo` makes instances. */
  type: { readonly prototype: T }
  mapFrom(value: T): Plain
  mapTo(plain: Plain): T
}

export function serializationMapper<T extends object, Plain extends object>(
  type: { readonly prototype: T },
  mapping: Pick<ValueMapper<T, Plain>, 'mapFrom' | 'mapTo'>,
): ValueMapper<T, Plain> {
  return { type, ...mapping }
}
