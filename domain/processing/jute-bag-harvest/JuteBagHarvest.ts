/*
 * Keeps what is known about one batch's part of a bag: who bagged it, its weight and whether it
 * was discarded. The commands don't touch the fields; each records a named event through the base
 * class, and the event table holds what belongs to that name. Whether a share is weighed or
 * discarded is read from the optional fields, which stay undefined until then.
 */
import type { z } from 'zod'
import {
  type CDateTime,
  Entity,
  type EntityEvent,
  type EntityId,
  type EventContext,
  type FarmHarvestGrade,
  type ResultAsync,
  type UserId,
} from '@/domain/kernel'
import { juteBagHarvestEvents } from './events'
import type { JuteBagHarvestRegisteredSchema, JuteBagHarvestWeighedSchema } from './payloads'
import type { JuteBagHarvestId } from './vocabulary'

// The created event sets such a field before anybody else sees the share.
const fromRegistration = undefined as never

/** The share of one batch in one jute bag. */
export class JuteBagHarvest extends Entity {
  batchId: EntityId = fromRegistration
  grade: FarmHarvestGrade = fromRegistration
  juteBagId: EntityId = fromRegistration
  baggedBy: UserId = fromRegistration
  baggedAt: CDateTime = fromRegistration

  /**
   * Undefined means not weighed yet, which is different from a weight of 0.
   */
  weightInGrams?: number = undefined
  /** Who weighed it last. The server knows the field by this very name. */
  weightedBy?: UserId = undefined
  weighedAt?: CDateTime = undefined
  /** Thrown away with its damaged bag. */
  discardedAt?: CDateTime = undefined

  override get _events() {
    return juteBagHarvestEvents
  }

  /**
   * Gives back the new share together with its created event, so callers have to unpack a pair.
   */
  static register(
    id: JuteBagHarvestId,
    payload: z.input<typeof JuteBagHarvestRegisteredSchema>,
    context?: EventContext,
  ): ResultAsync<[JuteBagHarvest, EntityEvent]> {
    return this.createWith(id, 'JuteBagHarvestRegistered', payload, context)
  }

  weigh(payload: z.input<typeof JuteBagHarvestWeighedSchema>, context?: EventContext) {
    return this.recordThat('JuteBagHarvestWeighed', payload, context)
  }

  discard(context?: EventContext) {
    return this.recordThat('JuteBagHarvestDiscarded', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('JuteBagHarvestDeleted', {}, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('JuteBagHarvestArchived', {}, context)
  }

  /**
   * Compares with undefined, not for truth, so that a share of 0 g counts as weighed.
   */
  isWeighed(): boolean {
    return this.weightInGrams !== undefined
  }

  /**
   * The time doubles as the flag, so the two can't disagree.
   */
  isDiscarded(): boolean {
    return this.discardedAt !== undefined
  }

  /**
   * Runs once, when the class is defined, and links event names to method names. The methods are
   * given as text, so renaming one means changing it here too.
   */
  static {
    JuteBagHarvest.Command('JuteBagHarvestRegistered', 'register')
    JuteBagHarvest.Command('JuteBagHarvestWeighed', 'weigh')
    JuteBagHarvest.Command('JuteBagHarvestDiscarded', 'discard')
    JuteBagHarvest.Command('JuteBagHarvestDeleted', 'delete')
  }
}
