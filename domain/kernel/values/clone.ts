import { isPlainRecord } from './records'

/**
 * A deep copy of plain data. Lists and records are copied; instances of classes are values that nobody changes
 * (date-times, money, positions), so the copy holds the same ones.
 */
export function clone<T>(value: T): T {
  return copy(value) as T
}

function copy(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.map(copy)
  if (!isPlainRecord(value)) return value
  const record: Record<string, unknown> = { ...value }
  for (const key in record) record[key] = copy(record[key])
  return record
}
