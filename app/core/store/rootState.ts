/*
 * Joins the slices into one reducer. The keys given here are the paths that the selectors and the
 * client follower read.
 */
import { combineReducers } from '@reduxjs/toolkit'
import { appSlice } from './appSlice'
import { authSlice } from './authSlice'
import { debugSlice } from './debugSlice'
import { locationSlice } from './locationSlice'
import { printerSlice } from './printerSlice'
import { sdkSlice } from './sdkSlice'

export const rootReducer = combineReducers({
  sdk: sdkSlice.reducer,
  app: appSlice.reducer,
  auth: authSlice.reducer,
  debug: debugSlice.reducer,
  location: locationSlice.reducer,
  printer: printerSlice.reducer,
})

/**
 * Derived from the reducer, so it follows a changed slice by itself.
 */
export type RootState = ReturnType<typeof rootReducer>
