/** The items of the first list that the second one holds too. */
export function intersect<T>(list: readonly T[], other: readonly T[]): T[] {
  const others = new Set(other)
  return list.filter(item => others.has(item))
}

/** Adds the items in place and returns the same list. */
export function append<T>(list: T[], ...items: T[]): T[] {
  list.push(...items)
  return list
}

/** Removes the item in place and returns the same list. */
export function remove<T>(list: T[], item: T): T[] {
  const index = list.indexOf(item)
  if (index >= 0) list.splice(index, 1)
  return list
}

export const uniq = <T>(list: readonly T[]): T[] => [...new Set(list)]

export const last = <T>(list: readonly T[]): T | undefined => list[list.length - 1]

/** A single value as a list of one; a list unchanged. */
export function array<T>(value: T | T[]): T[]
export function array<T>(value: T | readonly T[]): readonly T[]
export function array<T>(value: T | readonly T[]): readonly T[] {
  return Array.isArray(value) ? value : [value as T]
}

/** The groups stand in the order of their first items. */
export function groupBy<T, Key>(list: readonly T[], keyOf: (item: T) => Key): Map<Key, T[]> {
  const groups = new Map<Key, T[]>()
  for (const item of list) {
    const key = keyOf(item)
    const group = groups.get(key)
    if (group) group.push(item)
    else groups.set(key, [item])
  }
  return groups
}
