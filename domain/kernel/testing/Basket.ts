/*
 * Defines an entity whose state is changed through events. The methods of the class hand an event
 * name and a payload to `createWith` or `recordThat`, and `basketEvents` holds under that name the
 * schema, the check and the effect on the fields. The fields are therefore written in the `apply`
 * functions of the table, not in the methods. Files go the same way: the handlers in `basketFiles`
 * record photo events, whose effects change `photoIds`.
 */
import { z } from 'zod'
import { Entity } from '../entities/Entity'
import {
  ENTITY_ARCHIVED_EVENT,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EntityEvent,
} from '../entities/EntityEvent'
import type { EventContext } from '../entities/EventContext'
import { type EventTable, eventOf } from '../entities/eventTable'
import type { FileHandlerTable } from '../entities/fileHandlers'
import { entityManager } from '../entities/sharedEntityManager'
import { DomainError } from '../errors'
import { ensureThat } from '../guards'
import { combine, type Result, type ResultAsync } from '../result'
import type { CDateTime } from '../values/datetime'
import type { EntityId } from '../values/entityId'
import type { Money } from '../values/money'

/**
 * Trimming comes before the length check, so "   " becomes empty and is refused, while " a " is
 * kept as "a". A strict object also refuses keys it does not name.
 */
const BasketMadeSchema = z.strictObject({ name: z.string().trim().min(1) })
/**
 * Zero, negative and broken amounts are refused, so a filling can only raise the total that
 * `ensureHasRoomFor` compares.
 */
const BasketFilledSchema = z.strictObject({ grams: z.int().positive() })

const event = eventOf<Basket>()

const basketEvents: EventTable<Basket> = {
  BasketMade: event({
    kind: ENTITY_CREATED_EVENT,
    schema: BasketMadeSchema,
    apply: (basket, { payload }) => {
      basket.name = payload.name
    },
  }),
  BasketFilled: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles: ['driver'],
    schema: BasketFilledSchema,
    // Both checks read the basket as it is before `apply` pushes the filling: the new grams are
    // added to those already held, and would count twice afterwards.
    validate: (basket, { payload }) => combine(basket.ensureIsOpen(), basket.ensureHasRoomFor(payload.grams)),
    apply: (basket, { payload, metadata }) => {
      // The time comes from the event and not from the clock, so applying the same event again
      // gives the same filling.
      basket.fillings.push({ grams: payload.grams, at: metadata.occurredAt })
    },
  }),
  BasketPriced: event<{ cents: number }>({
    kind: ENTITY_CHANGED_EVENT,
    // An effect that can fail: the facility may be unknown, the amount no whole number.
    apply: (basket, { payload }) =>
      entityManager()
        .getFacility(basket.facilityId)
        .andThen(facility => facility.money.fromCents(payload.cents))
        .andTee(price => {
          // Reached only when both steps before it succeed; after a failure the basket keeps the
          // price it had.
          basket.price = price
        }),
  }),
  BasketClosed: event({
    kind: ENTITY_CHANGED_EVENT,
    triggersArchiver: true,
    apply: (basket, { metadata }) => {
      basket.closedAt = metadata.occurredAt
    },
  }),
  BasketReopened: event({
    kind: ENTITY_CHANGED_EVENT,
    apply: basket => {
      // Clears the one field that `ensureIsOpen` looks at. The fillings stay, so a reopened basket
      // has only the room that was left.
      basket.closedAt = undefined
    },
  }),
  BasketPhotoAttached: event<{ fileId: EntityId }>({
    kind: ENTITY_CHANGED_EVENT,
    apply: (basket, { payload }) => {
      basket.photoIds.push(payload.fileId)
    },
  }),
  BasketPhotoDetached: event<{ fileId: EntityId }>({
    kind: ENTITY_CHANGED_EVENT,
    apply: (basket, { payload }) => {
      // Puts a new array in place of the old one. An id that is not there changes nothing, and one
      // that was attached twice goes entirely.
      basket.photoIds = basket.photoIds.filter(id => id !== payload.fileId)
    },
  }),
  BasketArchived: event({ kind: ENTITY_ARCHIVED_EVENT, allowRoles: [], apply: () => {} }),
  BasketDeleted: event({ kind: ENTITY_DELETED_EVENT, apply: () => {} }),
}

/**
 * Attaching and detaching only record an event; the list that `get` returns changes when that
 * event is applied.
 */
const basketFiles: FileHandlerTable<Basket> = {
  photo: {
    accept: ['image/png'],
    hasMany: true,
    get: basket => basket.photoIds,
    attach: (basket, fileId, context) => basket.recordThat('BasketPhotoAttached', { fileId }, context),
    detach: (basket, fileId, context) => basket.recordThat('BasketPhotoDetached', { fileId }, context),
  },
}

export const E_BASKET = 'Basket'

/** A small entity for the tests and benchmarks of the framework itself. */
export class Basket extends Entity {
  name?: string = undefined
  fillings: { grams: number; at: CDateTime }[] = []
  photoIds: EntityId[] = []
  price?: Money = undefined
  /**
   * Doubles as the open or closed state: no time means open.
   */
  closedAt?: CDateTime = undefined

  override get _events() {
    return basketEvents
  }

  override get _fileHandlers() {
    return basketFiles
  }

  /**
   * Takes the payload as it is before the schema has trimmed it. The result pairs the new basket
   * with the event that made it.
   */
  static make(
    id: EntityId,
    payload: z.input<typeof BasketMadeSchema>,
    context?: EventContext,
  ): ResultAsync<[Basket, EntityEvent]> {
    return this.createWith(id, 'BasketMade', payload, context)
  }

  fill(payload: z.input<typeof BasketFilledSchema>, context?: EventContext) {
    return this.recordThat('BasketFilled', payload, context)
  }

  setPrice(cents: number, context?: EventContext) {
    return this.recordThat('BasketPriced', { cents }, context)
  }

  close(context?: EventContext) {
    return this.recordThat('BasketClosed', {}, context)
  }

  reopen(context?: EventContext) {
    return this.recordThat('BasketReopened', {}, context)
  }

  archive(context?: EventContext) {
    return this.recordThat('BasketArchived', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('BasketDeleted', {}, context)
  }

  get grams() {
    // Derived from the fillings at each call, so there is no stored total to keep in step. An
    // empty basket gives 0.
    return this.fillings.reduce((sum, filling) => sum + filling.grams, 0)
  }

  ensureIsOpen(): Result<unknown> {
    return ensureThat(!this.closedAt, DomainError, ['Basket is closed'])
  }

  ensureHasRoomFor(grams: number): Result<unknown> {
    // The limit itself still fits: with 9,000 grams held, 1,000 more are accepted and 1,001 are
    // refused.
    return ensureThat(this.grams + grams <= 10_000, DomainError, ['Basket is full'])
  }

  /**
   * Runs once, as the class is defined. The methods are named by strings here, so renaming one
   * means changing its string too.
   */
  static {
    Basket.Command('BasketMade', 'make')
    Basket.Command('BasketFilled', 'fill')
    Basket.Command('BasketClosed', 'close')
  }
}
