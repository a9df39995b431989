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
}

const initialState: AuthState = {
  facilities: [],
  accessToken: '',
  activeRole: null,
  userProfile: null,
  isAuthenticated: false,
  hasServerEndedSession: false,
}

export const authSlice = createSlice({
  name: 'authReducer',
  initialState,
  reducers: {
    /** Opens a session. The client learns of it first, and the device keeps it: see `clientFollower`. */
    setUserData: (_, { payload }: PayloadAction<SessionData>) => ({
      facilities: payload.facilities,
      activeRole: payload.activeRole,
      userProfile: payload.userProfile,
      accessToken: payload.accessToken,
      isAuthenticated: true,
      hasServerEndedSession: false,
    }),
    setUserPhotoUrl(state, { payload }: PayloadAction<string>) {
      if (state.userProfile) state.userProfile.photoUrl = payload
    },
    setIsAuthenticated(state, { payload }: PayloadAction<boolean>) {
      state.isAuthenticated = payload
      state.hasServerEndedSession = false
    },
    setAccessToken(state, { payload }: PayloadAction<string>) {
      state.accessToken = payload
    },
    setActiveRole(state, { payload }: PayloadAction<string>) {
      state.activeRole = payload
    },
    storeLogout: () => initialState,
    storeEndOfSession: () => ({ ...initialState, hasServerEndedSession: true }),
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
} = authSlice.actions
