import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { FacilityData } from '@/domain/kernel'
import type { SessionData, UserProfile } from '../session/sessionData'

type AuthState = {
  /** The first is the one where the person works. */
  facilities: readonly FacilityData[]
  accessToken: string
  activeRole: string | null
  userProfile: UserProfile | null
  isAuthenticated: boolean
  /** The person did not log out, and must be told why they have to log in again. */
  hasServerEndedSession: boolean
  /** What they had confirmed just before could not be saved. */
  hasLostLastStep: boolean
}

const initialState: AuthState = {
  facilities: [],
  accessToken: '',
  activeRole: null,
  userProfile: null,
  isAuthenticated: false,
  hasServerEndedSession: false,
  hasLostLastStep: false,
}

export const authSlice = createSlice({
  name: 'authReducer',
  initialState,
  reducers: {
    /** Opens a session. The client learns of it first, and the device keeps it: see `clientFollower`. */
    setUserData: (_, { payload }: PayloadAction<SessionData>) => ({
      ...initialState,
      facilities: payload.facilities,
      activeRole: payload.activeRole,
      userProfile: payload.userProfile,
      accessToken: payload.accessToken,
      isAuthenticated: true,
    }),
    setUserPhotoUrl(state, { payload }: PayloadAction<string>) {
      if (state.userProfile) state.userProfile.photoUrl = payload
    },
    setIsAuthenticated(state, { payload }: PayloadAction<boolean>) {
      state.isAuthenticated = payload
      state.hasServerEndedSession = false
      state.hasLostLastStep = false
    },
    setAccessToken(state, { payload }: PayloadAction<string>) {
      state.accessToken = payload
    },
    setActiveRole(state, { payload }: PayloadAction<string>) {
      state.activeRole = payload
    },
    storeLogout: () => initialState,
    storeEndOfSession: () => ({ ...initialState, hasServerEndedSession: true }),
    storeLossOfLastStep(state) {
      state.hasLostLastStep = true
    },
  },
})

export const {
  setUserData,
  setUserPhotoUrl,
  setIsAuthenticated,
  setAccessToken,
  setActiveRole,
  storeLogout,
  storeEndOfSession,
  storeLossOfLastStep,
} = authSlice.actions
