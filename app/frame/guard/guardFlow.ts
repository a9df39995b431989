import { isStorageFull, type SyncResult } from '@/client'
import {
  asyncResult,
  type EntityId,
  type EntityManager,
  err,
  ok,
  type Result,
  ResultAsync,
  RunningWork,
  sleep,
  toError,
} from '@/domain/kernel'
import type { Capture } from '../crash-reports'
import type { PositionTracker } from '../positioning/positionTracker'
import { ScreenGuardBlockingStatus as Status } from './blockingStatus'
import { type ChangeStatus, createOperations } from './operations'
import { retryPrompt } from './retryPrompt'
import type { useScreenScope } from './ScreenScope'

const TRIES = 3
const PAUSE_MS = 1000
/** Whoever has waited so long for a silent server is asked, instead of waiting for two more tries. */
const PATIENCE_MS = 30_000

const stay = () => {}

/** What people have confirmed and is not recorded yet. Whoever signs in before its end would become its author. */
export const confirmedWrites = new RunningWork()

export type Command = () => ResultAsync<unknown>

/** The entities whose changes the server refused, so that they are as somebody else has left them. */
export type LostChanges = ReadonlySet<EntityId>

/** What the guard works with, as the screen gave it at its latest drawing. */
export type GuardSurroundings = {
  isOnline: boolean
  usesPositions: boolean
  positions: PositionTracker
  sync: () => ResultAsync<SyncResult>
  fetchNews: () => ResultAsync<unknown>
  em: Pick<EntityManager, 'do'>
  scope: ReturnType<typeof useScreenScope>
  capture: Capture
  /** The server has ended the session, and all screens are gone. */
  hasSessionEnded: () => boolean
  returnToFirstScreen: () => void
  onInitSyncError?: (error: Error) => void
  onSubmitted?: (lost: LostChanges) => void
  onSubmitFailed: (error: Error) => void
}

export type GuardFlow = ReturnType<typeof createGuardFlow>

/**
 * The life of a data screen: it synchronises on focus, and runs each write behind a position fix and the news of others.
 * What the screen gave is read when it is needed, since a write may outlive the drawing that started it.
 */
export const createGuardFlow = (latest: () => GuardSurroundings) => {
  const operations = createOperations()
  let isFocused = false
  let isWriting = false

  /** Three tries, then the question, if there may be one. In the end it gives what was lost. */
  const syncWithRetry = async (prompt?: ChangeStatus): Promise<Set<EntityId> | 'cancel' | 'left' | Error> => {
    let startedAtMs = Date.now()
    for (let tries = 1; ; tries++) {
      const synced = await latest().sync()
      if (synced.isOk()) return new Set(synced.value.conflicts.map(({ entityId }) => entityId))
      if (tries < TRIES && Date.now() - startedAtMs < PATIENCE_MS) {
        await sleep(PAUSE_MS)
        // Nobody can write during a synchronisation. A write that has begun meanwhile brings one of its own.
        if (!prompt && isWriting) return synced.error
        continue
      }
      if (!prompt) return synced.error
      if (!isFocused) return 'left'
      prompt(isStorageFull(synced.error) ? Status.StorageFull : Status.Error)
      const answer = await retryPrompt.ask(operations)
      prompt(answer === 'retry' ? Status.Loading : Status.None)
      if (answer !== 'retry') return answer
      tries = 0
      startedAtMs = Date.now()
    }
  }

  /** Gives nothing when the screen may not go on. */
  const syncStep = async (
    prompt?: ChangeStatus,
    onCancel = latest().returnToFirstScreen,
  ): Promise<LostChanges | undefined> => {
    if (!latest().isOnline) return new Set()
    const outcome = await syncWithRetry(prompt)
    if (outcome instanceof Set) return outcome
    if (outcome === 'cancel') onCancel()
    if (outcome instanceof Error) latest().onInitSyncError?.(outcome)
    return undefined
  }

  const raiseVersion = () => {
    operations.raiseVersion()
    const { version } = latest().scope
    version.set(version.get() + 1)
  }

  /** The loaders of the screen wait for it. */
  const watched = async <T>(synchronisation: Promise<T>): Promise<T> => {
    void latest().scope.synchronisations.watch(ResultAsync.fromSafePromise(synchronisation))
    return synchronisation
  }

  const syncAndReload = async (prompt?: ChangeStatus) => {
    await syncStep(prompt)
    raiseVersion()
  }

  const resync = async ({ blocking }: { blocking: boolean }): Promise<void> => {
    if (!latest().isOnline) return
    await watched(blocking ? operations.run(Status.Loading, syncAndReload) : syncAndReload())
  }

  /**
   * Answers whether to go on with what the news were wanted for: not on a screen that was left meanwhile. Whoever cancels
   * stays there with all that they have entered.
   */
  const syncNow = async (): Promise<boolean> => {
    if (!latest().isOnline) return true
    const synchronisation = operations.run(Status.Loading, async prompt => {
      const isSynced = (await syncStep(prompt, stay)) !== undefined
      if (isSynced) raiseVersion()
      return isSynced && isFocused
    })
    return watched(synchronisation)
  }

  const withLoading = <T, E>(operation: () => ResultAsync<T, E>): ResultAsync<T, E> =>
    asyncResult(() => operations.run(Status.Loading, async () => operation()))

  /** Answers whether the command was recorded: not for somebody who has left. */
  const record = async (command: Command, changeStatus: ChangeStatus): Promise<Result<boolean>> => {
    const { isOnline, usesPositions, positions, fetchNews, em, hasSessionEnded } = latest()
    // What collides with the work of others is refused here and in plain words, and not by the server afterwards.
    const news = isOnline ? fetchNews() : undefined
    const position = usesPositions ? await positions.wait() : ok()
    changeStatus(Status.Submit)
    // Without an answer the command is judged by what is known.
    await news
    // Whoever has left can't see what becomes of it. Whoever was signed out has not left: the sign-in tells them.
    if (isOnline && !isFocused && !hasSessionEnded()) return ok(false)
    if (position.isErr()) return err(position.error)
    return (await em.do(command)).map(() => true)
  }

  /** Succeeds with nothing when the screen may not go on. */
  const write = (command: Command): Promise<Result<LostChanges | undefined>> => {
    const { isOnline, usesPositions, hasSessionEnded } = latest()
    return operations.run(usesPositions ? Status.Geo : Status.Submit, async changeStatus => {
      const recorded = await confirmedWrites.watch(asyncResult(() => record(command, changeStatus)))
      const maySync = recorded.unwrapOr(false) && !hasSessionEnded()
      const lost = maySync ? await syncStep(changeStatus) : undefined
      // What was refused, here or by the server, is not as the screen shows it.
      if (isOnline && (recorded.isErr() || lost?.size)) raiseVersion()
      // Of several steps those before the refused one are recorded. The loaders show that without waiting for the server.
      if (isOnline && recorded.isErr() && !hasSessionEnded()) void syncAndReload()
      return recorded.map(() => lost)
    })
  }

  const handleSubmit = async (command: Command): Promise<void> => {
    // The overlay keeps fingers off, but not the handset's back button, which starts a write on some screens.
    if (isWriting) return
    isWriting = true
    const written = await write(command).finally(() => {
      isWriting = false
    })
    if (written.isErr()) {
      latest().capture(written.error, { section: 'handleSubmit' })
      latest().onSubmitFailed(toError(written.error))
    } else if (written.value && isFocused) {
      // Whoever has left is busy with something else, and the screen reads anew when they return to it.
      latest().onSubmitted?.(written.value)
    }
  }

  return {
    current: operations.current,
    subscribe: operations.subscribe,
    resync,
    syncNow,
    withLoading,
    handleSubmit: (command: Command) => void handleSubmit(command),

    focus() {
      isFocused = true
      if (latest().usesPositions) void latest().positions.start()
      void resync({ blocking: true })
    },
    blur() {
      isFocused = false
      retryPrompt.leave(operations)
      if (latest().usesPositions) latest().positions.stop()
    },
  }
}
