import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { GeolocationErrorType } from '@/app/platform/geolocation'

export const LocationStatus = { OK: 'OK', Pending: 'Pending', Failed: 'Failed' } as const
export type LocationStatus = (typeof LocationStatus)[keyof typeof LocationStatus]

export type Coordinates = {
  latitude: number
  longitude: number
  /** The radius in metres: the smaller, the better. */
  accuracy: number
  isPrecise: boolean
}

export type LocationFix = {
  coordinates: Coordinates
  /** From the handset's clock to the clock of the satellites. Absent when the fix can't be right about the time. */
  timeOffsetMsec?: number
  /** Keeps the fix that is held when that one is more exact. */
  ifBetter: boolean
}

export type LocationState = {
  status: LocationStatus
  coordinates?: Coordinates
  error?: GeolocationErrorType
  /** Set by the first fix that knows the time, and never changed again. */
  timeOffsetMsec?: number
}

const initialState: LocationState = { status: LocationStatus.Pending }

export const locationSlice = createSlice({
  name: 'location',
  initialState,
  reducers: {
    setLocationPending: ({ timeOffsetMsec }): LocationState => ({ status: LocationStatus.Pending, timeOffsetMsec }),
    setLocationError(
      state,
      { payload }: PayloadAction<{ error: GeolocationErrorType; ifLocationExists?: boolean }>,
    ): LocationState {
      if (state.status === LocationStatus.OK && !payload.ifLocationExists) return state
      return { status: LocationStatus.Failed, error: payload.error, timeOffsetMsec: state.timeOffsetMsec }
    },
    setLocation(state, { payload }: PayloadAction<LocationFix>) {
      state.timeOffsetMsec ??= payload.timeOffsetMsec
      if (payload.ifBetter && isWorse(payload.coordinates, state)) return
      state.status = LocationStatus.OK
      state.coordinates = payload.coordinates
      state.error = undefined
    },
  },
})

const isWorse = ({ accuracy }: Coordinates, { status, coordinates }: LocationState) =>
  status === LocationStatus.OK && coordinates !== undefined && coordinates.accuracy < accuracy

export const { setLocationPending, setLocationError, setLocation } = locationSlice.actions
