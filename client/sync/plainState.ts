import { type Entity, type EntityId, isPlainRecord, serializer } from '@/domain/kernel'

type Plain = Record<string, unknown>

/** An entity's state as it is written: nothing but records, lists and simple values. */
export const plainStateOf = (entity: Entity): Plain => JSON.parse(serializer.serialize(entity.exportEntityProps()))

/** What a barrel holds belongs to a harvest. */
export const harvestOf = (state?: Plain) => state?.farmHarvestId as EntityId | undefined

/** The value at a path such as "harvest.quality", as a text to compare. Every server may write the keys in its own order. */
export function textAt(state: Plain, path: string): string {
  const value = path.split('.').reduce<unknown>((part, key) => (isRecord(part) ? part[key] : undefined), state)
  return JSON.stringify(value, (_, part) => (isRecord(part) ? inOrder(part) : part)) ?? ''
}

/** Where the states differ, down to single values: a first weight must not be taken for the whole harvest. */
export function findChanges(before: Plain, after: Plain, within = ''): string[] {
  return Object.keys({ ...before, ...after }).flatMap(key => {
    const [one = {}, other = {}] = [before[key], after[key]]
    const path = `${within}${key}`
    if (isRecord(one) && isRecord(other)) return findChanges(one, other, `${path}.`)
    return path === 'entityVersion' || textAt(before, key) === textAt(after, key) ? [] : [path]
  })
}

const isRecord = (value: unknown): value is Plain => typeof value === 'object' && value !== null && isPlainRecord(value)
const inOrder = (record: Plain): Plain =>
  Object.fromEntries(Object.entries(record).sort(([a], [b]) => (a < b ? -1 : 1)))
