/*
 * Evaluates a query on rows in memory. A list of ids is a plain filter; otherwise the rows are
 * filtered by conditions, sorted and cut to a page. `matches` wants all conditions to hold and
 * calls itself through `matchesField` for nested objects, while `compareBy` goes from term to term
 * until one tells two rows apart.
 */
import { type EntityOrder, type IdsOrAnyQuery, isIds } from '../entities/entityQueries'

export interface QueriedRow {
  entityId: string
  /** The fields as they are written. */
  props: Fields
}

type Fields = Record<string, unknown>

/** What the query language of the entity store selects, without a database: in order, and one page of it. */
export function selectRows<Row extends QueriedRow>(rows: readonly Row[], idsOrConditions: IdsOrAnyQuery): Row[] {
  // Rows keep their own order, whatever the order of the ids, and an id named twice selects its
  // row once.
  if (isIds(idsOrConditions)) return rows.filter(row => idsOrConditions.includes(row.entityId))

  // What is taken out here is not a field in `props`; left among the conditions, it would match no
  // row.
  const { id, $orderBy = [], $limit = 0, $offset = 0, ...conditions } = idsOrConditions
  const ids = id === undefined ? undefined : [id].flat()
  const selected = rows.filter(row => (!ids || ids.includes(row.entityId)) && matches(row.props, conditions))
  // `filter` has made a new array, so the caller's rows stay as they were. Ties keep their row
  // order.
  selected.sort((a, b) => compareBy($orderBy, a, b))
  // A limit of 0 means no limit. Offset 2 with limit 3 gives the rows at 2, 3 and 4.
  return selected.slice($offset, $limit > 0 ? $offset + $limit : undefined)
}

function matches(props: unknown, conditions: Fields): boolean {
  return Object.entries(conditions).every(([key, wanted]) => matchesField(props, key, wanted))
}

function matchesField(props: unknown, key: string, wanted: unknown): boolean {
  if (key.startsWith('%') && typeof wanted === 'string')
    return valueAt(props, key.slice(1)) != null && textAt(props, key).includes(wanted.toLowerCase())
  // The space before both texts ties the match to the start of a word: " mary jones" contains "
  // jo", " bojo" does not.
  if (key.startsWith('~') && typeof wanted === 'string')
    return ` ${textAt(props, key)}`.includes(` ${wanted.toLowerCase()}`)

  const value = valueAt(props, key)
  if (!Array.isArray(wanted))
    return isRecord(wanted) ? matches(value, wanted) : (value ?? undefined) === (wanted ?? undefined)
  // The first element tells whether the list holds nested conditions or plain values. An empty
  // list matches nothing.
  return isRecord(wanted[0]) ? wanted.some(record => matches(value, record)) : wanted.includes(value)
}

const textAt = (props: unknown, markedKey: string) => String(valueAt(props, markedKey.slice(1)) ?? '').toLowerCase()

/**
 * A step that is missing or not an object gives undefined and does not throw.
 */
export const valueAt = (props: unknown, path: string) =>
  path.split('.').reduce((value, key) => (isRecord(value) ? value[key] : undefined), props)

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null

function compareBy(order: readonly EntityOrder[], a: QueriedRow, b: QueriedRow): number {
  for (const term of order) {
    const difference = compareByTerm(term, a, b)
    if (difference !== 0) return difference
  }
  return 0
}

function compareByTerm(term: EntityOrder, a: QueriedRow, b: QueriedRow): number {
  if (typeof term !== 'string')
    return rankIn(term.order, valueAt(a.props, term.field)) - rankIn(term.order, valueAt(b.props, term.field))
  const [field = '', direction] = term.split(' ')
  const [left, right] = [a, b].map(row => (field === 'id' ? row.entityId : valueAt(row.props, field)))
  // Swapping the sides also moves rows without a value to the end when descending.
  return direction?.toUpperCase() === 'DESC' ? compare(right, left) : compare(left, right)
}

/** A value that the list does not name comes after all that it does. */
const rankIn = (order: readonly unknown[], value: unknown) =>
  order.includes(value) ? order.indexOf(value) : order.length

/** A field without value comes first, as in the database. */
function compare(a: unknown, b: unknown): number {
  if (a === b) return 0
  if (a === undefined || a === null) return -1
  if (b === undefined || b === null) return 1
  // The casts only satisfy the type checker: numbers are still compared as numbers, so 9 comes
  // before 25.
  return (a as string) < (b as string) ? -1 : 1
}
