import {
  asyncResult,
  combineAsync,
  ensureThat,
  entityManager,
  err,
  Facility,
  type FullEntityIdContext,
  ok,
  okAsync,
  type Result,
  ResultAsync,
  RuntimeError,
  serializer,
  type UserId,
} from '@/domain/kernel'
import type { CommandsInProgress } from '../CommandsInProgress'
import { Debug } from '../Debug'
import type { FileManager } from '../files/FileManager'
import type { UploadReport } from '../files/FileUploader'
import type { KeyValueStore } from '../http/KeyValueStore'
import type { SyncAnswer, SyncConflict } from '../http/records'
import type { SdkHttpClient } from '../http/SdkHttpClient'
import type { EntityStorageAdapter, LockedEventStorage, WriteLock } from '../storage'
import type {
  FacilityUsers,
  LastSync,
  Regions,
  SqliteEntityStorage,
  SqliteEventStorage,
  SqliteFacilityDataStorage,
  VersionedEvent,
} from '../stores'
import { LostChanges } from './LostChanges'
import { countStored, type SyncProgress, type SyncProgressListener } from './SyncProgress'
import { storeEntityText } from './storeEntityText'

export interface SyncResult {
  /** What the next request begins with. */
  seq: number
  /** The changes that the server refused and that nobody was told of yet. */
  conflicts: SyncConflict[]
  /** How many entities of each type were stored or removed. */
  stats: Record<string, number>
  fileUploads: UploadReport
  facilityUsers: FacilityUsers
  regions: Regions
}

export interface SyncClientParts {
  commands: CommandsInProgress
  events: SqliteEventStorage
  /** The event store as the entities have it: it knows of the events that are on their way. */
  lockedEvents: LockedEventStorage
  entities: SqliteEntityStorage
  adapter: EntityStorageAdapter
  facilityData: SqliteFacilityDataStorage
  fileManager: FileManager
  http: Pick<SdkHttpClient, 'syncFn'>
  keyValueStore: KeyValueStore
  writeLock: WriteLock
  now?: () => number
}

interface Session extends FullEntityIdContext {
  userId: UserId
  isErased: boolean
}

interface Exchanged {
  answer: SyncAnswer
  lostChanges: LostChanges
}

/** Brings to the server what was recorded here, and stores what it answers. One run at a time, and nobody writes meanwhile. */
export class SyncClient {
  private readonly listeners = new Set<SyncProgressListener>()
  private running?: ResultAsync<SyncResult> = undefined
  private session?: Session = undefined

  constructor(private readonly parts: SyncClientParts) {}

  get isRunning(): boolean {
    return this.running !== undefined
  }

  /** Starts a synchronisation or joins the one that runs: then both get the same result. */
  sync(): ResultAsync<SyncResult> {
    this.running ??= this.start()
    return this.running
  }

  /** Ends with the synchronisation that runs now, in its error if it fails; at once when none runs. */
  wait(): ResultAsync<void> {
    return this.running?.map(() => undefined) ?? okAsync(undefined)
  }

  getLastSync(): ResultAsync<LastSync | undefined> {
    return this.parts.entities.getLastSync()
  }

  /** Gives the function that removes the listener again. */
  onProgress(listener: SyncProgressListener): () => void {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  /**
   * The user's data are being erased. A run that has begun must not leave its sequence number behind: the next one
   * would then ask for later changes only, and everything older would stay away for good.
   */
  noteErased(userId: UserId): void {
    if (this.session?.userId === userId) this.session.isErased = true
  }

  private start(): ResultAsync<SyncResult> {
    const { writeLock, adapter } = this.parts
    return asyncResult(async () => {
      const written = await this.writeEverything()
      if (written.isErr()) return err(written.error)
      writeLock.hold()
      adapter.reset()
      return this.run()
    }).andFinally(() => {
      // All in one step: whoever waited reads at once, and must find what this run has stored.
      adapter.reset()
      writeLock.release()
      this.session = undefined
      this.running = undefined
    })
  }

  /** Succeeds at a moment at which no command runs and everything recorded is in the stores. */
  private async writeEverything(): Promise<Result<void>> {
    const { commands, adapter } = this.parts
    do {
      await commands.settled()
      const written = await adapter.writeEverything()
      if (written.isErr()) return written
    } while (!commands.isNone)
    return ok()
  }

  private async run(): Promise<Result<SyncResult>> {
    // An event may have passed the lock just before it was held.
    await this.parts.lockedEvents.settled()
    const opened = this.openSession()
    if (opened.isErr()) return err(opened.error)
    const session = opened.value
    this.session = session

    const stats: Record<string, number> = {}
    const first = await this.exchange(session, stats, true)
    if (first.isErr()) return err(first.error)
    const uploads = await this.uploadFiles(session)
    if (uploads.isErr()) return err(uploads.error)
    // The server has changed the entities of the files that it got.
    const hasUploaded = uploads.value.success.length > 0
    const last = hasUploaded ? await this.exchange(session, stats, false) : first
    if (last.isErr()) return err(last.error)

    const { answer, lostChanges } = last.value
    const { seq, facilityUsers, regions } = answer
    const { conflicts } = lostChanges
    // If this fails they are told once more, which is better than never.
    await lostChanges.forget()
    return ok({ seq, conflicts, stats, fileUploads: uploads.value, facilityUsers, regions })
  }

  private openSession(): Result<Session> {
    const context = entityManager().eventContextProvider.getFullIdContext()
    return this.parts.events
      .getUserId()
      .andThen(userId => context.map(({ tenantId, facilityId }) => ({ userId, tenantId, facilityId, isErased: false })))
  }

  /** The stores work for whoever is signed in at the moment of a call: a run must not go on in somebody else's rows. */
  private ensureIsOpen(session: Session): Result<unknown> {
    const isOpen = !session.isErased && this.parts.events.getUserId().unwrapOr('') === session.userId
    return ensureThat(isOpen, RuntimeError, ['The session ended during its synchronisation'])
  }

  /** Everything that was recorded here goes out, and the server's state of what changed since the last time comes in. */
  private async exchange(
    session: Session,
    stats: Record<string, number>,
    isFirst: boolean,
  ): Promise<Result<Exchanged>> {
    const { entities, events, http, keyValueStore } = this.parts
    const { userId, facilityId } = session
    this.report({ phase: 'exchanging', done: 0, total: 0 })

    const read = await combineAsync(entities.fetchLastSyncSeq(), this.readEvents())
    if (read.isErr()) return err(read.error)
    const [seq, recorded] = read.value
    logEvents(seq, recorded)
    const recalled = await LostChanges.recall(
      keyValueStore,
      userId,
      recorded.map(([event]) => event),
    )
    if (recalled.isErr()) return err(recalled.error)
    const lostChanges = recalled.value

    const eventTexts = recorded.map(([event, version]) => [serializer.serialize(event), version] as const)
    const answered = await http.syncFn({ facilityId, seq, events: eventTexts })
    if (answered.isErr()) return err(answered.error)
    const answer = answered.value
    Debug.debug(`SyncClient: got seq=${answer.seq}`)

    const stored = await this.store(answer, session, stats, isFirst)
    if (stored.isErr()) return err(stored.error)
    const { conflicts = [] } = answer
    const remembered = await lostChanges.remember({ conflicts, sentWith: recorded[0]?.[0].id })
    if (remembered.isErr()) return err(remembered.error)

    const deleted = await this.ensureIsOpen(session).asyncAndThen(() => events.deleteAllEvents(userId))
    if (deleted.isErr()) return err(deleted.error)
    const finished = await this.ensureIsOpen(session).asyncAndThen(() => entities.storeLastSyncSeq(answer.seq))
    return finished.map(() => ({ answer, lostChanges }))
  }

  private readEvents(): ResultAsync<VersionedEvent[]> {
    return asyncResult(async () => {
      const recorded: VersionedEvent[] = []
      for await (const event of this.parts.events.readAllEvents()) recorded.push(event)
      return ok(recorded)
    })
  }

  private async store(
    { data, facility, facilityUsers, regions, seq, conflicts = [] }: SyncAnswer,
    session: Session,
    stats: Record<string, number>,
    isFirst: boolean,
  ): Promise<Result<unknown>> {
    const isOpen = this.ensureIsOpen(session)
    if (isOpen.isErr()) return isOpen
    entityManager().facilitiesRegistry.register(Facility.fromFacilityData(facility))

    const { facilityData, now = Date.now } = this.parts
    this.report({ phase: 'processing', done: 0, total: data.length })
    const count = countStored(data.length, progress => this.report(progress), now)
    const returned = new Set<string>()
    const storing: ResultAsync<unknown>[] = data.map(text =>
      storeEntityText(this.parts, text).andTee(({ entityType, entityId }) => {
        returned.add(`${entityType}:${entityId}`)
        stats[entityType] = (stats[entityType] ?? 0) + 1
        count()
      }),
    )
    if (isFirst) {
      storing.push(facilityData.storeFacilityUsers(session.facilityId, facilityUsers, seq))
      storing.push(facilityData.storeRegions(session.facilityId, regions, seq))
    }
    const stored = await ResultAsync.combine(storing)
    if (stored.isOk()) warnOfDiverged(conflicts, returned)
    return stored
  }

  private uploadFiles(session: Session): ResultAsync<UploadReport> {
    Debug.debug('SyncClient: uploading files')
    return this.parts.fileManager.uploadStoredLocalFiles(session).andTee(({ success, errors }) => {
      Debug.debug(`SyncClient: files uploaded: success: ${success.length}, errors: ${errors.length}`, errors)
    })
  }

  private report(progress: SyncProgress): void {
    for (const listener of this.listeners) listener(progress)
  }
}

function logEvents(seq: number, events: VersionedEvent[]): void {
  if (!Debug.isEnabled()) return
  const lines = events.map(([{ which, metadata }, version]) => {
    const separator = metadata.kind === 'created' ? ':' : '.'
    return `\n${metadata.entityType}[${metadata.entityId}]${separator}${which} -> ${version}`
  })
  Debug.debug(`SyncClient: seq=${seq} events(${events.length}):${lines.join('')}`)
}

/** The handset keeps the state that the server refused when it doesn't get the server's own. */
function warnOfDiverged(conflicts: SyncConflict[], returned: Set<string>): void {
  const missing = conflicts
    .map(({ entityType, entityId }) => `${entityType}:${entityId}`)
    .filter(id => !returned.has(id))
  if (missing.length === 0) return
  Debug.warn(`SyncClient: ${missing.length} conflicted entities were not sent back: ${missing.join(', ')}`)
}
