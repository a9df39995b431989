import type { Middleware } from '@reduxjs/toolkit'
import { DatetimeProvider, GeolocationProvider, TaproSdk } from '@/client'
import type { ResultAsync } from '@/domain/kernel'
import { createCapture } from '../crash-reports'
import { storeSessionData } from '../session/storedSession'
import { storeIsInField } from '../session/trip'
import { enterField, leaveField } from './appSlice'
import { setUserData } from './authSlice'
import type { LocationState } from './locationSlice'
import type { RootState } from './rootState'

/**
 * The client stamps every event with the person, the place and the time, so it hears of a session before the screens
 * do. The device remembers what the next start needs; nobody waits for that, or can do anything when it fails.
 */
export const clientFollower: Middleware<object, RootState> = ({ getState }) => {
  const capture = createCapture('clientFollower', getState)
  const remember = (section: string, stored: ResultAsync<void>) =>
    void stored.orTee(error => capture(error, { section }))

  return next => action => {
    if (setUserData.match(action)) openClientSession(action)
    const before = getState().location
    const result = next(action)
    passOnLocation(before, getState().location)

    if (setUserData.match(action)) remember('session', storeSessionData(action.payload))
    if (enterField.match(action)) remember('isInField', storeIsInField(true))
    if (leaveField.match(action)) remember('isInField', storeIsInField(false))
    return result
  }
}

function openClientSession({ payload: { userProfile, facilities } }: ReturnType<typeof setUserData>) {
  const [facility] = facilities
  TaproSdk.setEventContext({
    userId: userProfile.id,
    tenantId: userProfile.tenantId,
    userRoles: userProfile.roles,
    facilityId: facility.id,
  })
  TaproSdk.setCurrentFacility(facility)
}

function passOnLocation(before: LocationState, { coordinates, timeOffsetMsec }: LocationState) {
  if (coordinates && coordinates !== before.coordinates)
    GeolocationProvider.getInstance().setCurrentLocation([coordinates.longitude, coordinates.latitude])
  if (timeOffsetMsec !== undefined && timeOffsetMsec !== before.timeOffsetMsec)
    DatetimeProvider.getInstance().setTimeCorrection(timeOffsetMsec)
}
