import type { ZodType } from 'zod'
import type { MaybeAsyncResult, Result } from '../result'
import type { UserRole } from '../values/userRoles'
import type { Entity } from './Entity'
import type { EntityEvent, EntityEventKind } from './EntityEvent'

// biome-ignore lint/suspicious/noConfusingVoidType: an effect that only assigns fields returns nothing, also as a one-line function
type Outcome<R> = R | void

/** What an entity class says of one of its events. */
export interface EventDescription<E extends Entity = Entity, Payload = unknown> {
  kind: EntityEventKind
  /** Who may record it; "system" always may. Without a list everyone may. */
  allowRoles?: readonly UserRole[]
  /** Only checks: the event keeps the payload as the command gave it. */
  schema?: ZodType<unknown, Payload>
  /** What must hold before the event; it sees the state before it and changes nothing. */
  validate?(entity: E, event: EntityEvent<Payload>, roles?: readonly UserRole[]): Outcome<Result<unknown>>
  /**
   * What the event changes. It runs on a throwaway copy first, so it may read and write the entity's own state and
   * nothing else.
   */
  apply(entity: E, event: EntityEvent<Payload>): Outcome<MaybeAsyncResult<unknown>>
  /**
   * When others have changed the entity meanwhile, it is enough that these fields still read as they did, and that the
   * rules admit the event. None are needed where several do the same side by side, as with the batches on one table.
   */
  needs?: readonly string[]
  /** Recording this event collects the entity for its archiver. */
  triggersArchiver?: boolean
}

/** The events of a class by their names. */
export type EventTable<E extends Entity = Entity> = Readonly<Record<string, EventDescription<E>>>

/**
 * Gives each entry of an event table its payload type: that of the schema's input, or for an event without a schema the
 * one that is named, as in `event<Payload>({ … })`.
 */
export function eventOf<E extends Entity>() {
  return <Payload>(description: EventDescription<E, Payload>): EventDescription<E> => description as EventDescription<E>
}
