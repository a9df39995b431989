import { fromThrowable, okAsync, type ResultAsync } from '@/domain/kernel'
import { STORAGE_KEYS } from '../config/storageKeys'
import { deviceStore } from './deviceStore'
import type { SessionData, UserProfile } from './sessionData'

const { AUTH_TOKEN, REFRESH_TOKEN, USER_PROFILE, ACTIVE_USER_ROLE, IS_IN_FIELD } = STORAGE_KEYS

/** An absent token is an empty text. */
export type TokenPair = { accessToken: string; refreshToken: string }

export const readTokens = (): ResultAsync<TokenPair> =>
  deviceStore.read([AUTH_TOKEN, REFRESH_TOKEN]).map(stored => ({
    accessToken: stored[AUTH_TOKEN] ?? '',
    refreshToken: stored[REFRESH_TOKEN] ?? '',
  }))

/** Both in one step: half a pair would lock the person out. */
export const storeTokens = ({ accessToken, refreshToken }: TokenPair): ResultAsync<void> =>
  deviceStore.write({ [AUTH_TOKEN]: accessToken, [REFRESH_TOKEN]: refreshToken })

export const storeSessionData = (session: SessionData): ResultAsync<void> =>
  deviceStore.write({ [USER_PROFILE]: JSON.stringify(session) })

/** What the last session left, with the latest token. Nothing when a part is missing that the work needs. */
export const readSessionData = (): ResultAsync<SessionData | undefined> =>
  deviceStore.read([USER_PROFILE, AUTH_TOKEN]).map(stored => {
    const session = parseSession(stored[USER_PROFILE])
    const accessToken = stored[AUTH_TOKEN] || session?.accessToken
    return accessToken && session?.userProfile && session.facilities?.[0] && session.activeRole
      ? ({ ...session, accessToken } as SessionData)
      : undefined
  })

/** Whether somebody was signed in, even if too little is left to go on with. */
export const hasStoredSession = (): ResultAsync<boolean> =>
  deviceStore
    .read([AUTH_TOKEN, REFRESH_TOKEN, USER_PROFILE])
    .map(stored => Object.values(stored).some(text => text !== ''))

/** Removes the person of an earlier session. Their tokens stay until there are new ones. */
export const forgetStoredPerson = (): ResultAsync<void> =>
  deviceStore.remove([USER_PROFILE, ACTIVE_USER_ROLE, IS_IN_FIELD])

export const USER_LOCAL_PROFILE_FIELDS = { PHOTO_URL: 'photoUrl' } as const
type LocalProfileField = (typeof USER_LOCAL_PROFILE_FIELDS)[keyof typeof USER_LOCAL_PROFILE_FIELDS]

/** Changes one field of the stored profile, if there is one. */
export const updateUserLocalProfile = (
  field: LocalProfileField,
  value: NonNullable<UserProfile[LocalProfileField]>,
): ResultAsync<void> =>
  deviceStore.read([USER_PROFILE]).andThen(stored => {
    const session = parseSession(stored[USER_PROFILE])
    if (!session?.userProfile) return okAsync(undefined)
    const userProfile = { ...session.userProfile, [field]: value }
    return deviceStore.write({ [USER_PROFILE]: JSON.stringify({ ...session, userProfile }) })
  })

function parseSession(text: string | undefined): Partial<SessionData> | undefined {
  if (!text) return undefined
  return fromThrowable(JSON.parse)(text).unwrapOr(undefined) ?? undefined
}
