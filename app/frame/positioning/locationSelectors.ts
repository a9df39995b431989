/*
 * Reads the location state twice over: as it is stored, and as a precise write sees it through
 * getCurrentLocation, where a rough fix is Pending and has no coordinates.
 */
import { createSelector } from '@reduxjs/toolkit'
import type { RootState } from '@/app/core/store/rootState'
import { getCurrentLocation } from './location'

export const selectLocation = (state: RootState) => state.location
export const selectLocationTimeOffset = (state: RootState) => state.location.timeOffsetMsec ?? 0
export const selectLocationCoordinates = (state: RootState) => state.location.coordinates
/**
 * Memoised, so the new object stays the same one until the location changes.
 */
export const selectLocationStatus = createSelector(selectLocation, ({ status, error }) => ({ status, error }))

const selectPreciseLocation = createSelector(selectLocation, location => getCurrentLocation(location, true))
export const selectLocationPreciseCoordinates = (state: RootState) => selectPreciseLocation(state).coordinates
export const selectLocationPreciseStatus = createSelector(selectPreciseLocation, ({ status, error }) => ({
  status,
  error,
}))
