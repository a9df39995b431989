import type { EntityId } from '../values/entityId'
import type { ValueMapper } from '../values/valueMapper'
import type { Entity } from './Entity'
import type { kernelValues } from './kernelValues'

/**
 * Which entities of a class, in which order, and which page of them. A stored field is given its value, a list of allowed
 * values, the conditions of what lies in it (or a list of those, any of which may hold), or `undefined` for a field
 * without value. "%name" finds a text inside, "~name" the beginning of a word.
 *
 * A query that stands outside its call needs this type, as in `const dirty: EntityQuery<Barrel> = { … }`, or a misspelt
 * name passes.
 */
export type EntityQuery<E extends Entity> = Conditions<StoredFields<E>> & {
  id?: EntityId | readonly EntityId[]
  /** Paths such as "signedAt.datetime DESC", or a path with the values that come first. */
  $orderBy?: readonly Order<StoredFields<E>>[]
  $limit?: number
  $offset?: number
}

/** Where a value of the entity is kept, such as "location.id". */
export type FieldPath<E extends Entity> = Path<StoredFields<E>>

export type IdsOrQuery<E extends Entity> = readonly EntityId[] | EntityQuery<E>

/** The ids are kept beside the fields; which tenant and facility is said by the context of a call. */
type StoredFields<E extends Entity> = Omit<Stored<E>, 'id' | 'tenantId' | 'facilityId'>

type Scalar = string | number | boolean
type Method = (...args: never) => unknown

/** A value as it is written, without the lists: nothing can be compared with them. */
type Stored<T> = T extends Scalar
  ? T
  : T extends readonly unknown[] | Method | null | undefined
    ? never
    : [Mapped<T>] extends [never]
      ? { [K in keyof T as K extends `_${string}` ? never : T[K] extends Method ? never : K]-?: Stored<T[K]> }
      : Stored<Mapped<T>>

type Mappers = (typeof kernelValues)['mappers']

/** What its mapper makes of a value object. Most have none and are written by their own fields. */
type Mapped<T> = {
  [Name in keyof Mappers]: Mappers[Name] extends ValueMapper<infer Value, infer Plain>
    ? T extends Value
      ? Plain
      : never
    : never
}[keyof Mappers]

type Conditions<Fields> = {
  [K in keyof Fields]?: OneOrMany<Extract<Fields[K], Scalar> | Within<Exclude<Fields[K], Scalar>>>
} & {
  [K in keyof Fields as string extends Fields[K] ? `${'%' | '~'}${K & string}` : never]?: string
}

type OneOrMany<T> = T | readonly T[]

/** A place may be one of several kinds of record: a condition may name what any of them has. */
type Within<Kinds> = [Kinds] extends [never]
  ? never
  : Conditions<{
      [K in Kinds extends unknown ? keyof Kinds : never]: Kinds extends { [Key in K]: infer Value } ? Value : never
    }>

type Order<Fields, Field extends string = Path<Fields> | 'id'> =
  Field | `${Field} ${'ASC' | 'DESC'}` | { field: Field; order: readonly Scalar[] }

type Path<Fields> = { [K in keyof Fields & string]: PathInto<K, Fields[K]> }[keyof Fields & string]

type PathInto<Field extends string, Value> = Value extends Scalar ? Field : `${Field}.${Path<Value>}`
