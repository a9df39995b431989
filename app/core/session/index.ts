export { chooseActiveRole, storeActiveRole } from './activeRole'
export { deviceStore } from './deviceStore'
export { FIELD_USER_ROLES, formatRoleName, HUB_USER_ROLES } from './roles'
export type { SessionData } from './sessionData'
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
