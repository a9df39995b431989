export { isAccessTokenExpired, rolesOfAccessToken } from './accessToken'
export * from './api'
export { getHttpStatus, HttpError, isAuthHttpError, isRenewalRefused, isTransientHttpError } from './HttpError'
export type { HttpSetup } from './HttpService'
export { type KeyValueStore, SESSION_KEYS } from './KeyValueStore'
export type {
  LockAnswer,
  MeAnswer,
} from './records'
export { type SdkHttpClient, sdkHttpClient } from './SdkHttpClient'
export {
  clearSession,
  connectHttpService,
  setSession,
  xhrService,
  xhrServiceInstance,
} from './xhrService'
