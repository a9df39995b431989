import { z } from 'zod'
import {
  asyncResult,
  type CDateTime,
  type EntityHeader,
  entityManager,
  err,
  Facility,
  type FacilityId,
  type FullEntityId,
  ok,
  type ResultAsync,
} from '@/domain'
import type { Directory, ServedFacility } from '../accounts/Directory'
import type { Refusal } from '../http/Refusal'
import type { SignedIn } from '../secrets/AccessTokens'
import { type SyncConflict, toConflict } from './conflicts'
import type { EntityStore } from './EntityStore'
import { EventRecorder } from './EventRecorder'
import { readEvents } from './receivedEvents'
import { fromSyncNumber, toSyncNumber } from './syncNumbers'

export const SyncRequestSchema = z.object({
  /** What the last answer gave; 0 before the first. */
  seq: z.int().nonnegative(),
  events: z.array(z.tuple([z.string(), z.int().nonnegative()])),
})
type SyncRequest = z.output<typeof SyncRequestSchema>

interface SyncAnswer {
  seq: number
  conflicts: SyncConflict[]
  /** Entities as texts. */
  data: string[]
}

/** Takes over what a handset did, and gives it what it lacks. */
export class SyncExchange {
  constructor(
    private readonly store: EntityStore,
    private readonly directory: Directory,
    private readonly now: () => CDateTime,
  ) {}

  run(sender: SignedIn, facility: ServedFacility, { seq, events }: SyncRequest): ResultAsync<SyncAnswer, Refusal> {
    return asyncResult(async () => {
      const received = readEvents(events)
      if (received.isErr()) return err(received.error)

      const facilityIds = this.registerFacilities(sender)
      const recorder = new EventRecorder(this.store, sender, facilityIds)
      const refused = await recorder.recordAll(received.value)
      if (recorder.recorded.size > 0) this.store.save(sender.tenantId, recorder.changed, recorder.recorded.values())

      const change = this.store.lastChange(sender.tenantId)
      const known = fromSyncNumber(seq, facility, change)
      const texts = new Map(this.store.changedSince(known, facility.data.id, seq > 0).map(({ id, text }) => [id, text]))
      // Whatever became of its events, the handset would keep its own state for ever if it did not get the true one.
      for (const { metadata } of received.value.map(({ event }) => event)) {
        if (!texts.has(metadata.entityId)) texts.set(metadata.entityId, this.trueTextOf(metadata, sender, facilityIds))
      }
      return ok({
        seq: toSyncNumber(change, facility),
        conflicts: refused.map(toConflict),
        data: [...texts.values()],
      })
    })
  }

  /** Events find the currency of their prices there. */
  private registerFacilities({ userId }: SignedIn): FacilityId[] {
    return this.directory.facilitiesOf(userId).map(({ data }) => {
      entityManager().facilitiesRegistry.register(Facility.fromFacilityData(data))
      return data.id
    })
  }

  /** That of a deleted entity when there is none that the user may see. */
  private trueTextOf(claimed: FullEntityId, { tenantId }: SignedIn, facilityIds: readonly FacilityId[]): string {
    const isVisible = claimed.tenantId === tenantId && facilityIds.includes(claimed.facilityId)
    const text = isVisible ? this.store.textOf(claimed) : undefined
    if (text !== undefined) return text
    const { entityId, facilityId, entityType } = claimed
    const header: EntityHeader = {
      ...{ entityId, facilityId, tenantId: claimed.tenantId, entityType },
      deletedAt: this.now().toISO(),
    }
    return `${JSON.stringify(header)}\n`
  }
}
