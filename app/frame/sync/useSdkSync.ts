import { useMemo } from 'react'
import { useStore } from 'react-redux'
import type { RootState } from '@/app/core/store/rootState'
import { addSyncConflicts, setIsSyncing, setIsSyncingError } from '@/app/core/store/sdkSlice'
import { selectForceSyncError } from '@/app/core/store/selectors'
import { type SyncResult, useSdk } from '@/client'
import { type CDateTime, errAsync, type ResultAsync, RuntimeError } from '@/domain/kernel'
import { useSentry } from '../crash-reports'

const ERROR_SHOWN_MS = 3000

type SyncOptions = {
  forceDebugSyncError?: boolean
}

type SyncCallbacks = {
  onSuccess?: (result: SyncResult) => void
  onError?: (error: Error) => void
  options?: SyncOptions
}

/** Callers that share a synchronisation get the same result, and its conflicts are told once. */
const told = new WeakSet<SyncResult>()

/** The way of the screens to the client's synchronisation. The headers show how it stands. */
export const useSdkSync = () => {
  const sdk = useSdk()
  const store = useStore<RootState>()
  const { capture } = useSentry('useSdkSync')

  return useMemo(() => {
    const tellConflicts = (result: SyncResult) => {
      const { conflicts } = result
      if (conflicts.length === 0 || told.has(result)) return
      told.add(result)
      store.dispatch(addSyncConflicts(conflicts.length))
      capture('Sync conflicts', {
        level: 'warning',
        conflicts: conflicts.map(({ entityType, entityId, error }) => `${entityType}:${entityId} ${error.type}`),
      })
    }

    const sync = ({ forceDebugSyncError }: SyncOptions = {}): ResultAsync<SyncResult> => {
      store.dispatch(setIsSyncingError(false))
      store.dispatch(setIsSyncing(true))
      const isForcedToFail = forceDebugSyncError ?? selectForceSyncError(store.getState())
      const run = isForcedToFail ? errAsync(new RuntimeError('forceDebugSyncError')) : sdk.client.sync()

      return run
        .andTee(result => {
          store.dispatch(setIsSyncing(false))
          tellConflicts(result)
        })
        .orTee(error => {
          store.dispatch(setIsSyncingError(true))
          store.dispatch(setIsSyncing(false))
          capture(error)
          setTimeout(() => store.dispatch(setIsSyncingError(false)), ERROR_SHOWN_MS)
        })
    }

    return {
      sync,
      /** The news of others before a command. The headers don't show it: whoever gets none goes on without. */
      fetchNews: () => sdk.client.fetchNews().andTee(tellConflicts),
      syncCallback: ({ onSuccess, onError, options }: SyncCallbacks) =>
        void sync(options).match(
          result => onSuccess?.(result),
          error => onError?.(error),
        ),
      syncAwaited: (options?: SyncOptions): Promise<SyncResult> => sync(options)._unwrapOrThrow(),
      /** Ends when no synchronisation runs any more. */
      wait: () => sdk.client.waitForSync(),
      /** When the last synchronisation of the signed-in person ended, if there was one. */
      getLastSyncAt: async (): Promise<CDateTime | undefined> =>
        (await sdk.client.getLastSync()).unwrapOr(undefined)?.updatedAt,
    }
  }, [sdk, store, capture])
}
