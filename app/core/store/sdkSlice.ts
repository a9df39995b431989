/*
 * Keeps two flags, which are set independently of each other, and a running count of conflicts.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** How the synchronisation stands, as the headers and the conflicts dialog show it. */
export const sdkSlice = createSlice({
  name: 'sdkReducer',
  initialState: { isSyncing: false, isSyncingError: false, syncConflictsCount: 0 },
  reducers: {
    setIsSyncing(state, { payload }: PayloadAction<boolean>) {
      state.isSyncing = payload
    },
    setIsSyncingError(state, { payload }: PayloadAction<boolean>) {
      state.isSyncingError = payload
    },
    // Adds to the count that is held, so 2 and then 3 give 5, until clearSyncConflicts starts
    // again from 0.
    addSyncConflicts(state, { payload }: PayloadAction<number>) {
      state.syncConflictsCount += payload
    },
    clearSyncConflicts(state) {
      state.syncConflictsCount = 0
    },
  },
})

export const { setIsSyncing, setIsSyncingError, addSyncConflicts, clearSyncConflicts } = sdkSlice.actions
