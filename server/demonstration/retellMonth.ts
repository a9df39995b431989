import { createHash } from 'node:crypto'
import { type Entity, type EntityId, entityManager } from '@/domain'
import type { WrittenEntity } from '../entities/EntityStore'

const MONTHS = 125
const MONTH_MS = 30 * 24 * 3600 * 1000

/** The numbers that nobody else has, by type and field: how far a month is from the next. */
const numbered: Record<string, Record<string, number>> = {
  Barrel: { labelNumber: 160 },
  JuteBag: { labelNumber: 120 },
  JuteBagsStorage: { labelNumber: 1, name: 1 },
  Farmer: { localNumber: 1000, value: 60 },
}

/** Writes a part of a text as it is in that month. */
type Renew = (month: number) => string

/**
 * The month again and again, each time with things, people and days of its own. To play 125 of them by the domain's
 * commands would take minutes.
 */
export function retellMonth(month: readonly Entity[], isScattered: boolean): Iterable<WrittenEntity> {
  const ids = new Set(month.map(({ id }) => id))
  const surnames = month.flatMap(entity => ('name' in entity && isName(entity.name) ? entity.name.last : []))
  const furtherNames = (number: number) => {
    const rest = Math.floor(number / surnames.length)
    return surnames[number % surnames.length] + (rest > 0 ? `-${surnames[rest]}` : '')
  }
  const moveId = isScattered ? scattered : earlier

  const findRenewal = (type: string, field: string, text: string): Renew | undefined => {
    if (ids.has(text)) return number => moveId(text, number)
    if (/^\d{4}-\d\d-\d\dT/.test(text)) return number => new Date(Date.parse(text) - number * MONTH_MS).toISOString()
    if (type === 'Batch' && field === 'labelNumber') return number => relabelled(text, number)
    if (type === 'Farmer' && /^(last|full)$/.test(field)) return number => `${text} ${furtherNames(number)}`
    const step = numbered[type]?.[field]
    return step
      ? number => text.replace(/\d+$/, digits => String(Number(digits) + step * number).padStart(digits.length, '0'))
      : undefined
  }

  const templates = month.map(entity => {
    const [header, state = ''] = entityManager().serializer.serializeProps(entity)
    const parts = state.split('"')
    const renewals = parts.flatMap((text, index) => {
      // Between a text and the name of its field stands the colon.
      const renew = findRenewal(header.entityType, parts[index - 2] ?? '', text)
      return renew ? [[index, renew] as const] : []
    })
    return { header, parts, renewals }
  })

  return {
    *[Symbol.iterator]() {
      for (let number = 0; number < MONTHS; number++)
        for (const { header, parts, renewals } of templates) {
          for (const [index, renew] of renewals) parts[index] = renew(number)
          yield [{ ...header, entityId: moveId(header.entityId, number) }, parts.join('"')]
        }
    },
  }
}

const isName = (name: unknown): name is { last: string } => typeof name === 'object' && name !== null && 'last' in name

/** As if it had been given in that month. */
function earlier(id: EntityId, month: number): EntityId {
  const time = Number.parseInt(id.slice(0, 8) + id.slice(9, 13), 16) - (month + 1) * MONTH_MS
  return withTime(id, time.toString(16).padStart(12, '0'))
}

const scattered = (id: EntityId, month: number) =>
  withTime(id, createHash('md5').update(`${id} ${month}`).digest('hex').slice(0, 12))

const withTime = (id: EntityId, time: string) => `${time.slice(0, 8)}-${time.slice(8)}${id.slice(13)}`

/** The tumbler's number stays, and the day moves. */
function relabelled(label: string, month: number): string {
  const [tumbler, day = ''] = label.split('-')
  const begun = new Date(Date.parse(day.replace(/(....)(..)(..)/, '$1-$2-$3')) - month * MONTH_MS)
  return `${tumbler}-${begun.toISOString().slice(0, 10).replaceAll('-', '')}`
}
