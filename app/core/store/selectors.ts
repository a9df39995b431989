/*
 * Reads values out of the root state, so that callers needn't know its shape. The selectors mostly
 * hand on what a slice holds; a few choose a fallback or derive a value from the profile and the
 * facilities.
 */
import { createSelector } from '@reduxjs/toolkit'
import { firstSupportedRole, supportedRoles } from '../session/roles'
import type { RootState } from './rootState'

export const selectIsNetworkConnected = (state: RootState) => state.app.isNetworkConnected
export const selectIsInField = (state: RootState) => state.app.isInField
export const selectIsMenuOpen = (state: RootState) => state.app.isMenuOpen

export const selectIsSyncing = (state: RootState) => state.sdk.isSyncing
export const selectIsSyncingError = (state: RootState) => state.sdk.isSyncingError
export const selectSyncConflictsCount = (state: RootState) => state.sdk.syncConflictsCount

export const selectIsDebugMode = (state: RootState) => state.debug.isDebugMode
export const selectForceSyncError = (state: RootState) => state.debug.forceSyncError

export const selectDeviceForPrinting = (state: RootState) => state.printer.deviceForPrinting
export const selectContentToPrint = (state: RootState) => state.printer.contentToPrint

export const selectAccessToken = (state: RootState) => state.auth.accessToken
export const selectIsAuthenticated = (state: RootState) => state.auth.isAuthenticated
export const selectHasServerEndedSession = (state: RootState) => state.auth.hasServerEndedSession
export const selectHasLostLastStep = (state: RootState) => state.auth.hasLostLastStep
export const selectUserProfile = (state: RootState) => state.auth.userProfile
export const selectUserId = (state: RootState) => state.auth.userProfile?.id
/**
 * Turns a null photo into undefined, so that callers meet one kind of absence.
 */
export const selectUserPhotoUrl = (state: RootState) => state.auth.userProfile?.photoUrl ?? undefined
/**
 * The first facility of the list counts, the same one that the client follower makes current. An
 * empty list gives undefined.
 */
export const selectFacilityId = (state: RootState) => state.auth.facilities[0]?.id

/**
 * The shared input of the two role selectors below. It is undefined while there is no profile.
 */
const selectProfileRoles = (state: RootState) => state.auth.userProfile?.roles
/** What the person may do, whichever role is active. */
export const selectUserRoles = createSelector([selectProfileRoles], supportedRoles)
/**
 * A role that was set wins over the profile. Without one it is the first supported role of the
 * profile.
 */
export const selectActiveRole = (state: RootState) =>
  state.auth.activeRole ?? firstSupportedRole(selectProfileRoles(state))
