import {
  asyncResult,
  type EntityEvent,
  type EntityId,
  entityManager,
  err,
  groupBy,
  isEntityCreatedEvent,
  ok,
  type ResultAsync,
  serializer,
} from '@/domain/kernel'
import type { SyncConflict } from '../http/records'
import type { RecordedEvent, SqliteEntityStorage } from '../stores'
import type { EntityNews } from './entityNews'
import { groupByNames } from './groupByNames'
import { findChanges, harvestOf, plainStateOf, textAt } from './plainState'
import type { MissingEvent, Refused } from './Refusals'
import { type Lived, relive, type State } from './relive'

interface Answered {
  conflicts: readonly SyncConflict[]
  /** Every entity with a refused event among them, in the state that it has on the server now. */
  news: readonly EntityNews[]
  sent: readonly RecordedEvent[]
  /** What is still to be recorded again from earlier. */
  waiting: readonly MissingEvent[]
}

interface RefusedEvent extends Lived {
  conflict: SyncConflict
  /** The harvest that gets nothing from the barrel if the event is lost. */
  leftBehind?: EntityId
}

/**
 * Finds out which events the server has refused, and how the entities read for whoever recorded them. To be asked before
 * the news take the place of what was changed here.
 */
export function findRefused(answered: Answered, entities: SqliteEntityStorage): ResultAsync<Refused> {
  const { conflicts, news, sent, waiting } = answered
  return asyncResult(async () => {
    const refused: RefusedEvent[] = []
    const lost: SyncConflict[] = []
    const newSteps = findNewSteps(conflicts, sent)
    const toldOf = groupBy(conflicts, conflict => conflict.entityId)
    const tellsOfEach = [...toldOf.values()].some(told => told.length > 1)
    for (const [entityId, told] of toldOf) {
      const own = sent.filter(([{ metadata }]) => metadata.entityId === entityId)
      const state = readState(news.find(({ fullEntityId }) => fullEntityId.entityId === entityId))
      const sentBefore = await entities.fetchSent(entityId)
      if (sentBefore.isErr()) return err(sentBefore.error)
      const lived = await relive(own, sentBefore.value)
      // What has ended, or can't be compared, takes no event any more.
      if (!state || lived.isErr() || lived.value.length === 0) {
        lost.push(...told)
        continue
      }
      // The server takes events up to the first that it refuses.
      const refusedNow = tellsOfEach ? lived.value.slice(-told.length) : lived.value
      // How such an entity read here, the server has never seen.
      const buildsOnMissing = waiting.some(({ conflict }) => conflict.entityId === entityId)
      const missing = buildsOnMissing ? refusedNow : withoutHeld(refusedNow, told.length, newSteps, state)
      const surelyRefused = findSurelyRefused(lived.value, told.length, state)
      const [first, ...others] = missing.map((event, i) => ({
        ...event,
        conflict: told[i] ?? (told.at(-1) as SyncConflict),
        leftBehind: surelyRefused.includes(event) ? findLeftBehind(event, missing.slice(i + 1)) : undefined,
      }))
      // Refused on the very state that it was recorded on, it would be refused again.
      if (first && first.event === own[0]?.[0] && isSame(first.before, state)) lost.push(first.conflict)
      else if (first) refused.push(first)
      refused.push(...others)
    }
    return ok({ missing: inGroups(answered, refused), lost })
  })
}

/**
 * What the server can't have had before, when its answer was lost. It refuses the last events, at least as many as it tells
 * of. Had it those before them, its version would be as high as theirs, and higher by what somebody else has done.
 */
function findSurelyRefused(lived: readonly Lived[], refusals: number, state: State): readonly Lived[] {
  const last = lived.slice(-refusals)
  const hasEarlier = Number(state.entityVersion) >= Number(last[0]?.after.entityVersion)
  return hasEarlier ? last : lived
}

/**
 * The last harvest that the barrel came into, or the one that it was emptied out of. When a harvest is split, a barrel goes
 * from one part straight to the other, and belongs to that alone.
 */
function findLeftBehind({ before, after }: Lived, later: readonly Lived[]): EntityId | undefined {
  const [from, to] = [harvestOf(before), harvestOf(after)]
  const staysThere = later.every(event => harvestOf(event.before) === harvestOf(event.after))
  return from === to || (to && !staysThere) ? undefined : (to ?? from)
}

/** The harvests that the server has taken just now, and of whose barrels none has come to it. */
function findWithoutBarrels({ conflicts, sent }: Answered, refused: readonly RefusedEvent[]): EntityId[] {
  const missing = new Set(refused.map(({ event }) => event))
  const founded = new Set(sent.map(([event]) => !missing.has(event) && harvestOf(event.payload as State | undefined)))
  const made = sent.flatMap(([event]) => (isEntityCreatedEvent(event) ? event.metadata.entityId : []))
  // One that is refused was there before, and others may have gone on with it.
  return made.filter(id => !founded.has(id) && !conflicts.some(({ entityId }) => entityId === id))
}

/** Nothing of an entity that has ended, or can't be read. */
function readState({ fullEntityId, serializedProps }: Partial<EntityNews> = {}): State | undefined {
  if (!fullEntityId || !serializedProps) return undefined
  const entity = entityManager().serializer.deserializeProps(fullEntityId, serializedProps)
  return entity.map(plainStateOf).unwrapOr(undefined)
}

const isSame = (one: State, other: State): boolean =>
  one.entityVersion === other.entityVersion && findChanges(one, other).length === 0

const isSameAt = (paths: readonly string[], one: State, other: State): boolean =>
  paths.every(path => textAt(one, path) === textAt(other, path))

/** The steps of which the server has just taken something: it can't have had them before. */
function findNewSteps(conflicts: readonly SyncConflict[], sent: readonly RecordedEvent[]): ReadonlySet<string> {
  const refused = new Set(conflicts.map(({ entityId }) => entityId))
  const taken = sent.filter(([{ metadata }]) => !refused.has(metadata.entityId))
  return new Set(taken.map(([{ id }, , step = id]) => step))
}

/**
 * Without the events that the server has. Some it had from before, when its answer was lost: some servers don't know them by
 * their ids, and refuse them because the entity has gone on, by these very events. Others it may have taken just now: some
 * servers tell once of an entity, however many of its events they refuse. So an event counts as theirs if the entity reads
 * there as it left it.
 */
function withoutHeld(
  lived: readonly Lived[],
  refusals: number,
  newSteps: ReadonlySet<string>,
  state: State,
): readonly Lived[] {
  const changed = new Set<string>()
  let held = 0
  for (const [i, { event, step, before, after }] of lived.entries()) {
    for (const path of findChanges(before, after)) changed.add(path)
    const readsAsLeft = changed.size > 0 && isSameAt([...changed], state, after)
    const mayBeTaken = i < lived.length - refusals
    // Whoever has this one has those before it.
    if (isEntityCreatedEvent(event) || (readsAsLeft && (mayBeTaken || !newSteps.has(step)))) held = i + 1
    // Nor can the server have had what was recorded after it.
    else if (newSteps.has(step)) break
  }
  return lived.slice(held)
}

/** In the order of recording. */
function inGroups(answered: Answered, refused: readonly RefusedEvent[]): MissingEvent[] {
  const steps = [...groupBy(refused, ({ step }) => step).values()]
  const groups = new Map<EntityEvent, string | undefined>()
  for (const group of steps.flatMap(groupByNames)) for (const { event } of group) groups.set(event, group[0]?.event.id)
  const withoutBarrels = findWithoutBarrels(answered, refused)
  const places = new Map(answered.sent.map(([event], place) => [event, place]))
  return [...refused]
    .sort((a, b) => (places.get(a.event) ?? 0) - (places.get(b.event) ?? 0))
    .map(({ event, before, met, ...told }) => ({
      text: serializer.serialize(event),
      group: groups.get(event) ?? event.id,
      met,
      harvestId: harvestOf(before),
      conflict: { ...told.conflict, leftBehind: withoutBarrels.filter(id => id === told.leftBehind) },
    }))
}
