import { createHash } from 'node:crypto'
import { type CDateTime, type EntityId, entityManager, type Position } from '@/domain'
import { type ColleagueName, facilityPosition } from './staff'
import type { Workplace } from './Workplace'

const OPENS_AT = 7
const HOURS_OF_WORK = 11

/** The time, the people and the things of the demonstration, which always ends now. */
export class Season {
  private readonly counts = new Map<string, number>()

  constructor(
    private readonly end: CDateTime,
    private readonly workplace: Workplace,
  ) {}

  /** So many hours ago, but never at night: the hours of work of a day stand for all 24. */
  hoursAgo(hours: number): CDateTime {
    const { hour, minute } = this.end
    const workedToday = Math.min(Math.max(hour + minute / 60 - OPENS_AT, 0), HOURS_OF_WORK)
    const sinceOpening = workedToday - (hours / 24) * HOURS_OF_WORK
    const days = Math.min(Math.floor(sinceOpening / HOURS_OF_WORK), 0)
    const minutes = Math.floor((OPENS_AT + sinceOpening - days * HOURS_OF_WORK) * 60)
    return this.end.startOf('day').plus({ days }).plus({ minutes })
  }

  /** What is recorded from here on was done then, there and by this colleague. */
  turnTo(hoursAgo: number, colleague: ColleagueName, position: Position = facilityPosition): void {
    const time = this.hoursAgo(hoursAgo)
    entityManager().setEventContext({
      context: { userId: this.workplace.userIds[colleague] },
      datetimeProvider: () => time,
      geolocationProvider: () => position,
    })
  }

  /**
   * The first barrel has the same id whenever the season is played, and so has every other thing: tags that were written
   * stay good, and so does work that a handset has not sent yet.
   */
  newId(type: string): EntityId {
    const { tenantId } = this.workplace
    const number = (this.counts.get(type) ?? 0) + 1
    this.counts.set(type, number)
    const hash = createHash('sha256').update(`${tenantId} ${type} ${number}`).digest('hex')
    // The time and the version are those of the tenant's id. The number comes next, so the ids are in order.
    return `${tenantId.slice(0, 15)}${number.toString(16).padStart(3, '0')}-8${hash.slice(0, 3)}-${hash.slice(3, 15)}`
  }
}
