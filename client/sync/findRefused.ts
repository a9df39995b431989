import {
  asyncResult,
  type Entity,
  type EntityEvent,
  type EntityId,
  entityManager,
  err,
  groupBy,
  isEntityCreatedEvent,
  ok,
  type Result,
  type ResultAsync,
  serializer,
} from '@/domain/kernel'
import type { SyncConflict } from '../http/records'
import type { RecordedEvent, SqliteEntityStorage } from '../stores'
import type { EntityNews } from './entityNews'
import { findChanges, harvestOf, plainStateOf, textAt } from './plainState'
import type { MissingEvent, Refused } from './Refusals'

type State = ReturnType<typeof plainStateOf>

interface Answered {
  conflicts: readonly SyncConflict[]
  /** Every entity with a refused event among them, in the state that it has on the server now. */
  news: readonly EntityNews[]
  sent: readonly RecordedEvent[]
}

/** An event in the life that its entity had on this handset. */
interface Lived {
  event: EntityEvent
  step: string
  before: State
  after: State
  met: MissingEvent['met']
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
  const { conflicts, news, sent } = answered
  return asyncResult(async () => {
    const refused: RefusedEvent[] = []
    const lost: SyncConflict[] = []
    for (const [entityId, told] of groupBy(conflicts, conflict => conflict.entityId)) {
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
      const missing = withoutTaken(lived.value, told.length, state)
      const [first, ...others] = missing.map((event, i) => ({
        ...event,
        conflict: told[i] ?? (told.at(-1) as SyncConflict),
        leftBehind: findLeftBehind(event, missing.slice(i + 1)),
      }))
      // Refused on the very state that it was recorded on, it would be refused again.
      if (first && isSame(first.before, state)) lost.push(first.conflict)
      else if (first) refused.push(first)
      refused.push(...others)
    }
    return ok({ missing: inGroups(refused, sent), lost })
  })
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

/** The harvests that were made here, and of whose barrels none has come to the server. */
function findUnfounded(refused: readonly RefusedEvent[], sent: readonly RecordedEvent[]): EntityId[] {
  const missing = new Set(refused.map(({ event }) => event))
  const founded = new Set(sent.map(([event]) => !missing.has(event) && harvestOf(event.payload as State | undefined)))
  const made = sent.flatMap(([event]) => (isEntityCreatedEvent(event) ? event.metadata.entityId : []))
  return made.filter(id => !founded.has(id))
}

/** Nothing of an entity that has ended, or can't be read. */
function readState({ fullEntityId, serializedProps }: Partial<EntityNews> = {}): State | undefined {
  if (!fullEntityId || !serializedProps) return undefined
  const entity = entityManager().serializer.deserializeProps(fullEntityId, serializedProps)
  return entity.map(plainStateOf).unwrapOr(undefined)
}

const isSame = (one: State, other: State): boolean =>
  one.entityVersion === other.entityVersion && findChanges(one, other).length === 0

/** Takes the entity through its own events once more, from the state that the server had sent. */
async function relive(own: readonly RecordedEvent[], sentBefore?: string): Promise<Result<Lived[]>> {
  const [first] = own
  if (!first) return ok([])
  const started = startOf(first[0], sentBefore)
  if (started.isErr()) return err(started.error)
  const entity = started.value
  const lived: Lived[] = []
  for (const [event, version, step = event.id] of own) {
    const before = plainStateOf(entity)
    const applied = await entity.apply(event, version)
    if (applied.isErr()) return err(applied.error)
    const after = plainStateOf(entity)
    const met = whatMatters(entity, event, before, after).map(paths =>
      Object.fromEntries(paths.map(path => [path, textAt(before, path)])),
    )
    lived.push({ event, step, before, after, met })
  }
  return ok(lived)
}

function startOf(event: EntityEvent, sentBefore?: string): Result<Entity> {
  const { metadata } = event
  const isNew = isEntityCreatedEvent(event) || sentBefore === undefined
  return isNew
    ? entityManager().entityFactory.make(metadata.entityType, metadata)
    : entityManager().serializer.deserializeProps(metadata, sentBefore)
}

/**
 * Whoever moves an entity on must have seen where it stands. For any other event it is enough that nobody else has changed
 * what it changes, and some say themselves what is enough.
 */
function whatMatters({ _events, _standing }: Entity, { which }: EntityEvent, before: State, after: State) {
  const isMovedOn = _standing.some(field => textAt(before, field) !== textAt(after, field))
  const usual = isMovedOn ? _standing : findChanges(before, after)
  const { needs } = _events[which] ?? {}
  return needs ? [usual, needs] : [usual]
}

/**
 * The server takes events up to the first that it refuses. Some servers tell of each refused event, others once of each
 * entity. So when one refusal comes for several events, the earlier ones count as refused if nothing shows of them: should
 * the server have them after all, it knows them by their ids.
 */
function withoutTaken(lived: readonly Lived[], refusals: number, state: State): readonly Lived[] {
  const taken = Math.max(lived.length - refusals, 0)
  const before = lived[0]?.before
  const after = lived[taken - 1]?.after
  if (refusals > 1 || !before || !after || state.entityVersion === before.entityVersion) return lived.slice(taken)
  const changes = findChanges(before, after)
  const hasNone = changes.length > 0 && changes.every(path => textAt(state, path) === textAt(before, path))
  const isTooOld = Number(state.entityVersion) < Number(after.entityVersion)
  return hasNone || isTooOld ? lived : lived.slice(taken)
}

/** In the order of recording. Within a step, entities that name each other belong together, as a barrel and its harvest. */
function inGroups(refused: readonly RefusedEvent[], sent: readonly RecordedEvent[]): MissingEvent[] {
  const groups = new Map<EntityEvent, string>()
  for (const events of groupBy(refused, ({ step }) => step).values()) {
    for (const [event, group] of groupByNames(events)) groups.set(event, group)
  }
  const unfounded = findUnfounded(refused, sent)
  const places = new Map(sent.map(([event], place) => [event, place]))
  return [...refused]
    .sort((a, b) => (places.get(a.event) ?? 0) - (places.get(b.event) ?? 0))
    .map(({ event, before, met, ...told }) => ({
      text: serializer.serialize(event),
      group: groups.get(event) ?? event.id,
      met,
      harvestId: harvestOf(before),
      conflict: { ...told.conflict, leftBehind: unfounded.filter(id => id === told.leftBehind) },
    }))
}

function groupByNames(events: readonly RefusedEvent[]): [EntityEvent, string][] {
  const groups = new Map<EntityId, string>()
  for (const { event } of events) groups.set(event.metadata.entityId, event.id)
  for (const { event, before, after } of events) {
    // The parts of a divided harvest go their own ways.
    const text = JSON.stringify([event.payload, before, after], (key, value) =>
      key === 'baseFarmHarvestId' ? undefined : value,
    )
    const own = groups.get(event.metadata.entityId) as string
    const joined = [...groups].filter(([id]) => text.includes(id)).map(([, group]) => group)
    for (const [id, group] of groups) if (joined.includes(group)) groups.set(id, own)
  }
  return events.map(({ event }) => [event, groups.get(event.metadata.entityId) as string])
}
