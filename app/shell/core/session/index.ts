export { isAccessTokenExpired, jwtDecode } from './accessToken'
export { chooseActiveRole, storeActiveRole } from './activeRole'
export { deviceStore } from './deviceStore'
export {
  FIELD_USER_ROLES,
  firstSupportedRole,
  formatRoleName,
  HUB_USER_ROLES,
  isSupportedRole,
  SUPPORTED_USER_ROLES,
  supportedRoles,
} from './roles'
export type { SessionData, UserProfile } from './sessionData'
export {
  forgetStoredPerson,
  hasStoredSession,
  readSessionData,
  readTokens,
  storeTokens,
  type TokenPair,
  USER_LOCAL_PROFILE_FIELDS,
  updateUserLocalProfile,
} from './storedSession'
export { getIsInField, getTripStartedAt, startTrip } from './trip'
