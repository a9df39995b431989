import { isStorageFull } from '@/client'
import { asyncResult, type EntityManager, ok, ResultAsync, sleep, toError } from '@/domain/kernel'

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

export type Command = () => ResultAsync<unknown>

/** What the guard works with, as the screen gave it at its latest drawing. */
export type GuardSurroundings = {
  isOnline: boolean
  usesPositions: boolean
  positions: PositionTracker
  sync: () => ResultAsync<unknown>
  em: Pick<EntityManager, 'do'>
  scope: ReturnType<typeof useScreenScope>
  capture: Capture
  returnToFirstScreen: () => void
  onInitSyncError?: (error: Error) => void
  onSubmitted?: () => void
  onSubmitFailed: (error: Error) => void
}

export type GuardFlow = ReturnType<typeof createGuardFlow>

/**
 * The life of a data screen: it synchronises on focus, and runs each write behind a position fix. What the screen gave is
 * read when it is needed, since a write may outlive the drawing that started it.
 */
export const createGuardFlow = (latest: () => GuardSurroundings) => {
  const operations = createOperations()
  let isFocused = false
  let isWriting = false

  /** Three tries, then the question, if there may be one. */
  const syncWithRetry = async (prompt?: ChangeStatus): Promise<'synced' | 'cancel' | 'left' | Error> => {
    let startedAtMs = Date.now()
    for (let tries = 1; ; tries++) {
      const synced = await latest().sync()
      if (synced.isOk()) return 'synced'
      if (tries < TRIES && Date.now() - startedAtMs < PATIENCE_MS) {
        await sleep(PAUSE_MS)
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

  /** Answers whether the screen may go on. */
  const syncStep = async (prompt?: ChangeStatus): Promise<boolean> => {
    if (!latest().isOnline) return true
    const outcome = await syncWithRetry(prompt)
    if (outcome === 'synced') return true
    if (outcome === 'cancel') latest().returnToFirstScreen()
    if (outcome instanceof Error) latest().onInitSyncError?.(outcome)
    return false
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

  const resync = async ({ blocking }: { blocking: boolean }): Promise<void> => {
    if (!latest().isOnline) return
    const syncAndReload = async (prompt?: ChangeStatus) => {
      await syncStep(prompt)
      raiseVersion()
    }
    await watched(blocking ? operations.run(Status.Loading, syncAndReload) : syncAndReload())
  }

  /** Answers whether to go on with what the news were wanted for: not on a screen that was left meanwhile. */
  const syncNow = async (): Promise<boolean> => {
    if (!latest().isOnline) return true
    const synchronisation = operations.run(Status.Loading, async prompt => {
      const isSynced = await syncStep(prompt)
      if (isSynced) raiseVersion()
      return isSynced && isFocused
    })
    return watched(synchronisation)
  }

  const withLoading = <T, E>(operation: () => ResultAsync<T, E>): ResultAsync<T, E> =>
    asyncResult(() => operations.run(Status.Loading, async () => operation()))

  const write = (command: Command, changeStatus: ChangeStatus): ResultAsync<unknown> =>
    asyncResult(async () => {
      if (latest().usesPositions) {
        const position = await latest().positions.wait()
        if (position.isErr()) return position
      }
      changeStatus(Status.Submit)
      return latest().em.do(command)
    })

  /** Succeeds with whether the screen may go on. */
  const writeAndSync = (command: Command) =>
    operations.run(latest().usesPositions ? Status.Geo : Status.Submit, async changeStatus => {
      const written = await write(command, changeStatus)
      return written.isErr() ? written : ok(await syncStep(changeStatus))
    })

  const handleSubmit = async (command: Command): Promise<void> => {
    // The overlay keeps fingers off, but not the handset's back button, which starts a write on some screens.
    if (isWriting) return
    isWriting = true
    const written = await writeAndSync(command).finally(() => {
      isWriting = false
    })
    if (written.isErr()) {
      latest().capture(written.error, { section: 'handleSubmit' })
      latest().onSubmitFailed(toError(written.error))
    } else if (written.value) {
      latest().onSubmitted?.()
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
