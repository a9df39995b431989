// What the application may touch. The rest is the client's own.
export { DatetimeProvider } from './context/DatetimeProvider'
export { GeolocationProvider } from './context/GeolocationProvider'
export { CachedRemoteFileData, DataUrl } from './files'
export {
  clearSession,
  facilityBatchSequencesControllerAllocateNextValue,
  getHttpStatus,
  isAccessTokenExpired,
  isAuthHttpError,
  isRenewalRefused,
  isTransientHttpError,
  type KeyValueStore,
  type MeAnswer,
  rolesOfAccessToken,
  SESSION_KEYS,
  setSession,
  userAuthenticationControllerLogout,
  userAuthenticationControllerRefreshToken,
  userProfileControllerDeleteUserPhoto,
  userProfileControllerMe,
  userProfileControllerUploadUserPhoto,
  useUserAuthenticationControllerChangePassword,
  useUserAuthenticationControllerSigninByEmail,
  useUserProfileControllerMe,
  xhrService,
} from './http'
export { BarrelLockFailed } from './locks'
export { isCopyOfServer } from './replaceDatabase'
export { SdkProvider, useEm, useSdk } from './SdkProvider'
export { type DatabaseTrouble, isStorageFull } from './sqlite'
export { WriteBlocked } from './storage'
export type { FacilityUser, FacilityUsers } from './stores'
export type { SyncProgressEvent, SyncResult } from './sync'
export type { TaproClient } from './TaproClient'
export { type SdkSetup, TaproSdk } from './TaproSdk'
