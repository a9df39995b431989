import {
  asyncResult,
  combineAsync,
  entityManager,
  err,
  Facility,
  ok,
  okAsync,
  Result,
  type ResultAsync,
  serializer,
} from '@/domain'
import { Debug } from '../Debug'
import type { SyncAnswer, SyncConflict } from '../http/records'
import type { SdkHttpClient } from '../http/SdkHttpClient'
import { isStorageFull } from '../sqlite'
import type { EntityStorageAdapter } from '../storage'
import type { RecordedEvent, SqliteEntityStorage, SqliteEventStorage, SqliteFacilityDataStorage } from '../stores'
import { Turns } from '../Turns'
import { type EntityNews, readEntityText, storeEntityNews } from './entityNews'
import { findRefused } from './findRefused'
import { countStored, type SyncProgressListener } from './progressEvents'
import { Refusals } from './Refusals'
import { recordAgain } from './recordAgain'
import type { SyncSession } from './SyncSession'

export interface ExchangeParts {
  events: SqliteEventStorage
  entities: SqliteEntityStorage
  adapter: EntityStorageAdapter
  facilityData: SqliteFacilityDataStorage
  http: Pick<SdkHttpClient, 'syncFn'>
}

interface ExchangeOptions {
  withFacilityData: boolean
  /** Gives up when nothing came from the server for so long. */
  silenceMs: number
  /** Ends the waiting for the server. */
  signal: AbortSignal
  /** Whether all entities are stored as their events left them. */
  written?: Result<void>
}

interface Exchanged {
  answer: SyncAnswer
  refusals: Refusals
  /** What the server refused was recorded again, and has to be sent. */
  hasMoreToSend: boolean
}

const STORED_AT_ONCE = 500

/** One request with everything that was recorded here, and what the server answers to it. */
export class Exchange {
  constructor(
    private readonly parts: ExchangeParts,
    private readonly session: SyncSession,
    private readonly stats: Record<string, number>,
    private readonly report: SyncProgressListener,
  ) {}

  /**
   * The events are deleted, and the next request begins at the new number, once all of the answer is stored. Cut off in
   * between, the handset deletes them at its next start: the server has answered them.
   */
  async run({ withFacilityData, silenceMs, signal, written = ok() }: ExchangeOptions): Promise<Result<Exchanged>> {
    const { entities, events, http } = this.parts
    const { session } = this
    this.report({ phase: 'exchanging', done: 0, total: 0 })

    const isOpen = session.ensureIsOpen()
    const read = await isOpen.asyncAndThen(() =>
      combineAsync(entities.fetchLastSyncSeq(), this.readEvents(), Refusals.load(events, session.userId)),
    )
    if (read.isErr()) return err(read.error)
    const [seq, recorded, earlier] = read.value
    logEvents(seq, recorded)

    const eventTexts = recorded.map(([event, version]) => [serializer.serialize(event), version] as const)
    const request = { facilityId: session.context.facilityId, seq, events: eventTexts }
    // The first answer holds everything, and the server may need long for it.
    const answered = await http.syncFn(request, seq > 0 ? { silenceMs, signal } : {})
    if (answered.isErr()) return err(answered.error)
    const answer = answered.value
    Debug.debug(`SyncClient::sync call syncFn OK, got seq=${answer.seq}`)

    // Without room for what was recorded there is none for the answer, and only the events hold it.
    if (written.isErr() && isStorageFull(written.error)) return err(written.error)

    const news = await readEntityTexts(answer.data)
    const readable = Result.combine(news)
    if (readable.isErr()) {
      await this.storeOthers(news, recorded)
      return err(readable.error)
    }
    const { conflicts = [] } = answer
    const refused = await findRefused(
      { conflicts, news: readable.value, sent: recorded, waiting: earlier.missing },
      entities,
    )
    if (refused.isErr()) return err(refused.error)
    const refusals = conflicts.length > 0 ? earlier.with(refused.value) : earlier
    const marked = await this.markAnswered(conflicts.length > 0 ? refusals : undefined)
    if (marked.isErr()) return err(marked.error)
    const stored = await this.store(answer, readable.value, withFacilityData)
    if (stored.isErr()) return err(stored.error)
    const finished = await this.finish(answer.seq)
    if (finished.isErr()) return err(finished.error)
    return this.followUp(refusals).map(left => ({ answer, ...left }))
  }

  private markAnswered(refusals?: Refusals): ResultAsync<unknown> {
    const { events, entities } = this.parts
    const { session } = this
    return session
      .ensureIsOpen()
      .asyncAndThen(() => events.markAnswered(session.userId, refusals?.toString()))
      .andThen(() => session.ensureIsOpen().asyncAndThen(() => entities.forgetSent()))
  }

  /** Records on the newer states what the server has refused, as far as that is possible. */
  private followUp(refusals: Refusals): ResultAsync<Pick<Exchanged, 'refusals' | 'hasMoreToSend'>> {
    const { events, entities } = this.parts
    const { session } = this
    if (refusals.missing.length === 0) return okAsync({ refusals, hasMoreToSend: false })
    return session
      .ensureIsOpen()
      .asyncAndThen(() => recordAgain(refusals.missing, entities))
      .andThen(({ events: again, lost }) => {
        const left = refusals.withoutMissing(lost)
        return session
          .ensureIsOpen()
          .asyncAndThen(() => events.appendAgain(again, left.toString(), session.userId))
          .map(() => ({ refusals: left, hasMoreToSend: again.length > 0 }))
      })
  }

  /** The events stay when an answer can't be read, so what they changed stays as it is too. */
  private storeOthers(news: Result<EntityNews>[], sent: RecordedEvent[]): Promise<Result<unknown>> {
    const changedHere = new Set(sent.map(([{ metadata }]) => metadata.entityId))
    const others = news.flatMap(one =>
      one.isOk() && !changedHere.has(one.value.fullEntityId.entityId) ? one.value : [],
    )
    return this.storeEntities(others)
  }

  private readEvents(): ResultAsync<RecordedEvent[]> {
    return asyncResult(async () => {
      const recorded: RecordedEvent[] = []
      for await (const event of this.parts.events.readAllEvents()) recorded.push(event)
      return ok(recorded)
    })
  }

  /** The number last: cut off in between, the handset only asks once more for what it has. */
  private finish(seq: number): ResultAsync<void> {
    const { events, entities } = this.parts
    const { session } = this
    return session
      .ensureIsOpen()
      .asyncAndThen(() => events.deleteAllEvents(session.userId))
      .andThen(() => session.ensureIsOpen().asyncAndThen(() => entities.storeLastSyncSeq(seq)))
  }

  private async store(answer: SyncAnswer, news: EntityNews[], withFacilityData: boolean): Promise<Result<unknown>> {
    const { facility, facilityUsers, regions, seq, conflicts = [] } = answer
    const { facilityData } = this.parts
    entityManager().facilitiesRegistry.register(Facility.fromFacilityData(facility))

    const stored = await this.storeEntities(news)
    if (stored.isErr()) return stored
    warnOfDiverged(conflicts, news)
    if (!withFacilityData) return ok()
    const { facilityId } = this.session.context
    return combineAsync(
      facilityData.storeFacilityUsers(facilityId, facilityUsers, seq),
      facilityData.storeRegions(facilityId, regions, seq),
    )
  }

  /** One that can't be stored fails the exchange, after the others were stored. */
  private async storeEntities(news: EntityNews[]): Promise<Result<unknown>> {
    const total = news.length
    this.report({ phase: 'processing', done: 0, total })
    const count = countStored(total, this.report)
    const store = (one: EntityNews) =>
      storeEntityNews(this.parts, one).andTee(() => {
        const { entityType } = one.fullEntityId
        this.stats[entityType] = (this.stats[entityType] ?? 0) + 1
        count()
      })

    const outcomes: Result<unknown>[] = []
    for (let first = 0; first < total; first += STORED_AT_ONCE) {
      const isOpen = this.session.ensureIsOpen()
      if (isOpen.isErr()) return isOpen
      outcomes.push(...(await Promise.all(news.slice(first, first + STORED_AT_ONCE).map(store))))
    }
    return Result.combine(outcomes)
  }
}

async function readEntityTexts(texts: readonly string[]): Promise<Result<EntityNews>[]> {
  const turns = new Turns()
  const news: Result<EntityNews>[] = []
  for (const text of texts) {
    if (turns.isOver) await turns.next()
    news.push(readEntityText(text))
  }
  return news
}

function logEvents(seq: number, events: RecordedEvent[]): void {
  if (!Debug.isEnabled()) return
  const lines = events.map(([{ which, metadata }, version]) => {
    const separator = metadata.kind === 'created' ? ':' : '.'
    return `\n${metadata.entityType}[${metadata.entityId}]${separator}${which} -> ${version}`
  })
  Debug.debug(`SyncClient::sync seq=${seq} events(${events.length}):${lines.join('')}`)
}

/** The handset keeps the state that the server refused when it doesn't get the server's own. */
function warnOfDiverged(conflicts: SyncConflict[], news: EntityNews[]): void {
  if (conflicts.length === 0) return
  const returned = new Set(news.map(({ fullEntityId: { entityType, entityId } }) => `${entityType}:${entityId}`))
  const names = conflicts.map(({ entityType, entityId }) => `${entityType}:${entityId}`)
  const missing = names.filter(name => !returned.has(name))
  if (missing.length === 0) return
  Debug.warn(`SyncClient::sync ${missing.length} conflicted entities were not sent back: ${missing.join(', ')}`)
}
