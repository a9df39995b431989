import { type CDateTime, entityManager, type Position, type UserId } from '@/domain'
import { type ColleagueName, facilityPosition } from './staff'

/** The time and the people of the demonstration, which always ends now. */
export class Season {
  constructor(
    private readonly end: CDateTime,
    private readonly userIds: Record<ColleagueName, UserId>,
  ) {}

  hoursAgo(hours: number): CDateTime {
    return this.end.minus({ minutes: Math.round(hours * 60) })
  }

  /** What is recorded from here on was done then, there and by this colleague. */
  turnTo(hoursAgo: number, colleague: ColleagueName, position: Position = facilityPosition): void {
    const time = this.hoursAgo(hoursAgo)
    entityManager().setEventContext({
      context: { userId: this.userIds[colleague] },
      datetimeProvider: () => time,
      geolocationProvider: () => position,
    })
  }
}
