import { type AnyQuery, type EntityOrder, uuidToBin } from '@/domain/kernel'
import type { SqlParam } from '../sqlite'

interface ConditionSql {
  /** To be joined by AND. */
  wheres: string[]
  /** Order and paging. */
  tail: string
  bindings: SqlParam[]
}

/** A piece of the statement with the values of its question marks. */
interface Piece {
  sql: string
  bindings: SqlParam[]
}

type Conditions = Record<string, unknown>

/**
 * Turns a condition object into SQL over the stored props. Nothing of it can change the statement: values are bound, and
 * a path is written as a text literal (not bound, because an index on an expression serves only that same expression).
 */
export function buildConditionSql({ $orderBy, $limit, $offset, ...conditions }: AnyQuery): ConditionSql {
  const tail = buildTail($orderBy, $limit, $offset)
  const wheres = Object.entries(conditions).flatMap(([key, value]) => buildWheres(key, value, []))
  return {
    wheres: wheres.map(where => where.sql),
    tail: tail.sql,
    bindings: bindingsOf([...wheres, tail]),
  }
}

/** The text so that LIKE finds it as it is. */
const escapeLike = (text: string) => text.replace(/[\\%_]/g, '\\$&')

const placeholders = (values: readonly unknown[]) => values.map(() => '?').join(', ')

function buildWheres(key: string, value: unknown, prefix: readonly string[]): Piece[] {
  if (key === 'id' && prefix.length === 0) return [buildIdWhere(value)]

  const path = [...prefix, key]
  if (Array.isArray(value)) return [isObject(value[0]) ? buildAnyOf(value, path) : isAmong(extract(path), value)]
  if (isObject(value)) return Object.entries(value).flatMap(([inner, of]) => buildWheres(inner, of, path))
  if (typeof value === 'string') {
    const named = extract([...prefix, key.slice(1)])
    // That there is a value goes without saying, but an index on the path serves only who says it.
    if (key.startsWith('%'))
      return [{ sql: `${named} IS NOT NULL AND ${isLike(named)}`, bindings: [`%${escapeLike(value)}%`] }]
    if (key.startsWith('~')) {
      const start = escapeLike(value)
      return [{ sql: `(${isLike(named)} OR ${isLike(named)})`, bindings: [`${start}%`, `% ${start}%`] }]
    }
  }
  if (value === undefined || value === null) return [{ sql: `${extract(path)} IS NULL`, bindings: [] }]
  return [{ sql: `${extract(path)} = ?`, bindings: [value as SqlParam] }]
}

/** The id is a column of its own and no part of the props. */
function buildIdWhere(value: unknown): Piece {
  return isAmong(
    'entity_id',
    [value ?? []].flat().map(id => uuidToBin(id as string)),
  )
}

function buildAnyOf(alternatives: readonly Conditions[], path: readonly string[]): Piece {
  const groups = alternatives.map(conditions =>
    Object.entries(conditions).flatMap(([key, value]) => buildWheres(key, value, path)),
  )
  const sql = groups.map(wheres => `(${wheres.map(where => where.sql).join(' AND ')})`).join(' OR ')
  return { sql: `(${sql})`, bindings: bindingsOf(groups.flat()) }
}

const isAmong = (column: string, values: readonly unknown[]): Piece => ({
  sql: `${column} IN (${placeholders(values)})`,
  bindings: values as SqlParam[],
})

const isLike = (column: string) => `${column} LIKE ? ESCAPE '\\'`

function buildTail(order: readonly EntityOrder[] = [], limit = 0, offset = 0): Piece {
  const terms = order.map(buildOrderTerm)
  const clauses = [
    terms.length > 0 && { sql: `ORDER BY ${terms.map(term => term.sql).join(', ')}`, bindings: bindingsOf(terms) },
    limit > 0 && { sql: 'LIMIT ?', bindings: [Math.trunc(limit)] },
    offset > 0 && { sql: 'OFFSET ?', bindings: [Math.trunc(offset)] },
  ].filter(clause => clause !== false)
  return { sql: clauses.map(clause => clause.sql).join(' '), bindings: bindingsOf(clauses) }
}

function buildOrderTerm(item: EntityOrder): Piece {
  if (typeof item === 'string') {
    const [field = '', direction] = item.trim().split(/\s+/)
    const column = field === 'id' ? 'entity_id' : extract([field])
    return { sql: `${column} ${direction?.toUpperCase() === 'DESC' ? 'DESC' : 'ASC'}`, bindings: [] }
  }
  const { field, order } = item
  if (order.length === 0) return { sql: 'NULL', bindings: [] }
  const positions = order.map((_, i) => `WHEN ? THEN ${i}`).join(' ')
  return { sql: `CASE ${extract([field])} ${positions} ELSE ${order.length} END`, bindings: order as SqlParam[] }
}

const bindingsOf = (parts: readonly Piece[]) => parts.flatMap(part => part.bindings)

/** The value at a path of the props. An index serves a condition only when both are written alike. */
export const extract = (path: readonly string[]) => `json_extract(props, ${toPath(path)})`

/** The same as JSON, for what is more than a text or a number. */
export const extractJson = (path: readonly string[]) => `props -> ${toPath(path)}`

const toPath = (path: readonly string[]) => `'$.${path.join('.').replaceAll("'", "''")}'`

const isObject = (value: unknown): value is Conditions => typeof value === 'object' && value !== null
