import { z } from 'zod'
import { asyncResult, type EntityEvent, type EntityId, err, ok, type ResultAsync } from '@/domain'
import type { Backend } from '../Backend'
import type { Demonstration } from '../demonstration/Demonstration'
import { Refusal } from '../http/Refusal'
import { Troubles } from './Troubles'

export const ChangeSchema = z.strictObject({
  /** Who does it. */
  email: z.string(),
  entityId: z.uuid(),
  /** The event by its name, as in "BarrelDamaged". */
  which: z.string(),
  payload: z.unknown().default({}),
})

/** Makes happen what tests and demonstrations wait for. */
export class Control {
  readonly troubles = new Troubles()

  constructor(
    private readonly backend: Backend,
    private readonly demonstration: Demonstration,
  ) {}

  /** Every handset must renew its access token; with the sessions over, everybody must sign in again. */
  expireTokens({ sessions = false } = {}): void {
    if (sessions) this.backend.sessions.endAll()
    else this.backend.accessTokens.expireAll()
  }

  /** Somebody else works with these barrels, tumblers or drying tables. 0 seconds end it. */
  holdLocks(ids: readonly EntityId[], seconds = 30): { success: EntityId[]; busy: EntityId[] } {
    return this.backend.locks.acquire(ids, 'somebody else', seconds)
  }

  /** A user changes an entity on another handset, which has just synchronised. */
  change({ email, entityId, which, payload = {} }: z.input<typeof ChangeSchema>): ResultAsync<void, Refusal> {
    const { changes, directory, entities, now } = this.backend
    return changes.run(() =>
      asyncResult(async () => {
        const user = directory.findUserByEmail(email)
        const entity = user && entities.find(user.tenantId, entityId)
        if (!entity) return err(new Refusal(404, 'There is no such user or entity'))
        const recorded = await entity.recordThat(which, payload, {
          ...entity.getFullEntityIdContext(),
          userId: user.id,
          userRoles: user.roles,
          dateTime: now(),
        })
        if (recorded.isErr()) return err(new Refusal(409, recorded.error.message))
        entities.saveChange(entity, recorded.value)
        return ok()
      }),
    )
  }

  /** What users have done since the season was put back. */
  events(): EntityEvent[] {
    return this.backend.entities.allEvents()
  }

  reset(): ResultAsync<void> {
    return this.backend.changes.run(() =>
      asyncResult(async () => {
        this.troubles.clear()
        this.backend.locks.releaseAll()
        await this.demonstration.restore()
        return ok()
      }),
    )
  }
}
