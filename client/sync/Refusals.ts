import { type EntityId, fromThrowable, okAsync, type ResultAsync, type UserId } from '@/domain/kernel'
import type { SyncConflict } from '../http/records'
import type { SqliteEventStorage } from '../stores'

/** What people are told of a change that is lost. */
export interface LostChange extends SyncConflict {
  /** The harvests that it was to fill: made in the same step, they are on the server without its barrel. */
  leftBehind?: EntityId[]
}

/** An event that the server refused, because somebody else had changed the same entity before. */
export interface MissingEvent {
  /** As it was sent. */
  text: string
  /** Events of the same group are recorded again together or not at all, but for those of a barrel that left its harvest. */
  group: string
  /** How the entity read when the event was recorded: texts by their paths. It is enough that one of these still holds. */
  met: Record<string, string>[]
  /** The harvest that the barrel belonged to when the event was recorded. */
  harvestId?: EntityId
  /** What people are told if it is lost. */
  conflict: LostChange
}

export interface Refused {
  missing: MissingEvent[]
  /** Nobody was told of these yet. */
  lost: LostChange[]
}

/**
 * What the server refused, until it is recorded again or somebody was told that it is lost. It stands beside the events,
 * and changes in one step with them: neither a dead battery nor a broken line loses any of it.
 */
export class Refusals implements Refused {
  private constructor(
    private readonly events: SqliteEventStorage,
    private readonly userId: UserId,
    readonly missing: MissingEvent[],
    readonly lost: LostChange[],
  ) {}

  static load(events: SqliteEventStorage, userId: UserId): ResultAsync<Refusals> {
    return events.fetchRefusals(userId).map(text => {
      const { missing, lost } = parse(text ?? '').unwrapOr({ missing: [], lost: [] })
      return new Refusals(events, userId, missing, lost)
    })
  }

  with({ missing, lost }: Refused): Refusals {
    return new Refusals(this.events, this.userId, [...this.missing, ...missing], [...this.lost, ...lost])
  }

  withoutMissing(lost: readonly LostChange[]): Refusals {
    return new Refusals(this.events, this.userId, [], [...this.lost, ...lost])
  }

  toString(): string {
    const { missing, lost } = this
    return JSON.stringify({ missing, lost })
  }

  /** Somebody is being told of what is lost. */
  forgetLost(): ResultAsync<void> {
    return this.lost.length > 0 ? this.events.deleteRefusals(this.userId) : okAsync(undefined)
  }
}

const parse = fromThrowable((text: string): Refused => JSON.parse(text))
