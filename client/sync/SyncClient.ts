import {
  asyncResult,
  endHarvestsWithoutBarrels,
  entityManager,
  err,
  ok,
  okAsync,
  type Result,
  type ResultAsync,
  type UserId,
} from '@/domain'
import { Debug } from '../Debug'
import type { FileManager } from '../files/FileManager'
import type { UploadReport } from '../files/FileUploader'
import type { LockedEventStorage, WriteLock } from '../storage'
import type { FacilityUsers, LastSync, Regions } from '../stores'
import { Exchange, type ExchangeParts } from './Exchange'
import { Patience } from './Patience'
import type { SyncProgressEvent, SyncProgressListener } from './progressEvents'
import type { LostChange } from './Refusals'
import { SyncSession } from './SyncSession'

export interface SyncResult {
  /** What the next request begins with. */
  seq: number
  /** The changes that the server refused and that nobody was told of yet. */
  conflicts: LostChange[]
  /** How many entities of each type were stored or removed. */
  stats: Record<string, number>
  fileUploads: UploadReport
  facilityUsers: FacilityUsers
  regions: Regions
}

interface SyncClientParts extends ExchangeParts {
  /** The event store as the entities have it: it knows of the events that are on their way. */
  lockedEvents: LockedEventStorage
  fileManager: FileManager
  writeLock: WriteLock
}

interface SyncOptions {
  /** Without its files a synchronisation is one exchange. */
  withFiles: boolean
}

/** While colleagues keep changing the same entities, the rest waits for the next synchronisation. */
const MAX_ROUNDS = 3

/** How long a command waits for the news that it could collide with. */
const NEWS_PATIENCE_MS = 5_000

/** Brings what was recorded here to the server and its news here. One run at a time, and nobody writes meanwhile. */
export class SyncClient {
  private readonly listeners = new Set<SyncProgressListener>()
  private running?: ResultAsync<SyncResult> = undefined
  private isFetchingNews = false
  private session?: SyncSession = undefined
  /** Ends the waiting for the server, in the synchronisation that runs. */
  private waiting = new AbortController()
  private readonly patience = new Patience()

  constructor(private readonly parts: SyncClientParts) {}

  /** Starts a synchronisation or joins the one that runs: then both get the same result. */
  sync(): ResultAsync<SyncResult> {
    const { running } = this
    if (running && this.isFetchingNews) {
      return asyncResult(async () => {
        await running
        return this.sync()
      })
    }
    this.running ??= this.start({ withFiles: true })
    return this.running
  }

  /**
   * What others have done, as a command wants to know it: one exchange without files, or the synchronisation that runs.
   * When no answer came after a few seconds that is ended, not merely left, since nobody can write before its end.
   */
  fetchNews(): ResultAsync<SyncResult> {
    this.running ??= this.start({ withFiles: false })
    const { running, waiting } = this
    const timer = setTimeout(() => waiting.abort(), NEWS_PATIENCE_MS)
    return running.andFinally(() => clearTimeout(timer))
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

  noteErased(userId: UserId): void {
    if (this.session?.userId === userId) this.session.noteErased()
  }

  private start(options: SyncOptions): ResultAsync<SyncResult> {
    const { writeLock, adapter } = this.parts
    this.isFetchingNews = !options.withFiles
    this.waiting = new AbortController()
    return asyncResult(async () => {
      const written = await this.closeStores()
      adapter.reset()
      return this.run(written, options)
    })
      .andFinally(() => {
        // All in one step: whoever waited reads at once, and must find what this run has stored.
        adapter.reset()
        writeLock.release()
        this.session = undefined
        this.running = undefined
      })
      .andTee(({ conflicts }) => void endLeftBehind(conflicts))
  }

  /**
   * Waits until no command runs, and lets nobody write from then on. Answers whether all entities are as their events
   * left them. Those that could not be written, as on a full disk, don't keep the events from being sent.
   */
  private async closeStores(): Promise<Result<void>> {
    const { adapter, writeLock } = this.parts
    const { runningCommands } = entityManager()
    let written: Result<void>
    do {
      await runningCommands.settled()
      written = await adapter.writeEverything()
    } while (!runningCommands.isNone)
    // In one step with that look: a command that began in between would be cut in half.
    writeLock.hold()
    return written
  }

  private async run(written: Result<void>, { withFiles }: SyncOptions): Promise<Result<SyncResult>> {
    // An event may have passed the lock just before it was held.
    await this.parts.lockedEvents.settled()
    const opened = SyncSession.open(this.parts.events)
    if (opened.isErr()) return err(opened.error)
    this.session = opened.value
    const { signal } = this.waiting
    const stats: Record<string, number> = {}
    const exchange = new Exchange(this.parts, opened.value, stats, progress => this.report(progress))

    const exchangeOnce = (options: { withFacilityData: boolean; written?: Result<void> }) =>
      this.patience.during(silenceMs => exchange.run({ ...options, silenceMs, signal }))

    let round = 1
    let first = await exchangeOnce({ withFacilityData: true, written })
    while (first.isOk() && first.value.hasMoreToSend && round++ < MAX_ROUNDS) {
      first = await exchangeOnce({ withFacilityData: false })
    }
    if (first.isErr()) return err(first.error)
    const uploads = withFiles ? await this.uploadFiles(opened.value) : ok({ success: [], errors: [] })
    if (uploads.isErr()) return err(uploads.error)
    // The server has changed the entities of the files that it got.
    const hasUploaded = uploads.value.success.length > 0
    const last = hasUploaded ? await exchangeOnce({ withFacilityData: false }) : first
    if (last.isErr()) return err(last.error)

    const { answer, refusals } = last.value
    const { seq, facilityUsers, regions } = answer
    const { lost: conflicts } = refusals
    // If this fails they are told once more, which is better than never.
    await refusals.forgetLost()
    return ok({ seq, conflicts, stats, fileUploads: uploads.value, facilityUsers, regions })
  }

  private uploadFiles({ context }: SyncSession): ResultAsync<UploadReport> {
    Debug.debug('SyncClient::sync uploading files')
    return this.parts.fileManager.uploadStoredLocalFiles(context).andTee(({ success, errors }) => {
      Debug.debug(`SyncClient::sync files uploaded: success: ${success.length}, errors: ${errors.length}`, errors)
    })
  }

  private report(progress: SyncProgressEvent): void {
    for (const listener of this.listeners) listener(progress)
  }
}

/**
 * A command like any other, which the next synchronisation brings to the server. Nobody waits for it: from now on only
 * the result knows what is lost, and people must be told.
 */
async function endLeftBehind(lost: readonly LostChange[]): Promise<void> {
  const leftBehind = lost.flatMap(({ leftBehind = [] }) => leftBehind)
  if (leftBehind.length === 0) return
  const ended = await entityManager().do(() => endHarvestsWithoutBarrels(leftBehind))
  if (ended.isErr()) Debug.warn('SyncClient::sync harvests without barrels stay behind', ended.error)
}
