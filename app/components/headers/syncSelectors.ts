/*
 * Reads single sync and debug values from the store, so that a component using one selector
 * rerenders only when that value changes.
 */
import type { RootState } from '@/app/shell/core/store/rootState'

export const selectIsSyncing = (state: RootState) => state.sdk.isSyncing
export const selectIsSyncingError = (state: RootState) => state.sdk.isSyncingError
export const selectSyncConflictsCount = (state: RootState) => state.sdk.syncConflictsCount

export const selectIsDebugMode = (state: RootState) => state.debug.isDebugMode
export const selectForceSyncError = (state: RootState) => state.debug.forceSyncError
