/*
 * One action sets both flags to the same value, so debug mode is on for as long as sync errors are
 * forced.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

export const debugSlice = createSlice({
  name: 'debugReducer',
  initialState: { isDebugMode: false, forceSyncError: false },
  reducers: {
    setForceSyncError(state, { payload }: PayloadAction<boolean>) {
      state.isDebugMode = payload
      state.forceSyncError = payload
    },
  },
})

export const { setForceSyncError } = debugSlice.actions
