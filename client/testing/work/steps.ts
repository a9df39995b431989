import {
  type Entity,
  type EntityClass,
  EntityId,
  entityManager,
  okAsync,
  type Result,
  type ResultAsync,
  recordTogether,
  type UserId,
} from '@/domain'
import type { Chances } from './Chances'

/** What people take a step with: what their handset knows, and what they are up to. */
export interface Workplace {
  chances: Chances
  me: UserId
  farmerIds: readonly EntityId[]
}

/** A step that an ordinary screen offers. Nothing when there is nothing to take it with. */
export type Step = (workplace: Workplace) => Promise<Result<unknown> | undefined>

export const all = <E extends Entity>(type: EntityClass<E>): Promise<E[]> =>
  entityManager().findMany<E>(type, {})._unwrapOrThrow()

export const newId = () => EntityId().generate()

/** A label that nobody else makes up. */
export const newLabel = ({ chances }: Workplace, digits: number) =>
  String(chances.below(10 ** digits)).padStart(digits, '0')

/** The same for some of them, as from a list of scanned ones: recorded for all, or for none. */
export function withSome<E extends Entity>(
  { chances }: Workplace,
  entities: readonly E[],
  command: (entity: E) => ResultAsync<unknown>,
): ResultAsync<unknown> | undefined {
  if (entities.length === 0) return undefined
  const chosen = chances.some(entities)
  return recordTogether(on =>
    chosen.reduce<ResultAsync<unknown>>((before, entity) => before.andThen(() => command(on(entity))), okAsync()),
  )
}

/** With one of them. */
export function withOne<E>(
  { chances }: Workplace,
  entities: readonly E[],
  command: (entity: E) => ResultAsync<unknown>,
): ResultAsync<unknown> | undefined {
  return entities.length > 0 ? command(chances.pick(entities)) : undefined
}
