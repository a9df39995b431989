import {
  chooseActiveRole,
  readSessionData,
  readTokens,
  type SessionData,
  storeTokens,
  type TokenPair,
} from '@/app/core/session'
import {
  clearSession,
  isAccessTokenExpired,
  isAuthHttpError,
  isRenewalRefused,
  isTransientHttpError,
  type MeAnswer,
  setSession,
  userAuthenticationControllerRefreshToken,
  userProfileControllerMe,
} from '@/client'
import { type Result, type ResultAsync, sleep } from '@/domain/kernel'

const ATTEMPTS = 3
/** What the work needs is on the device, so nobody should wait long for the server. */
const ATTEMPT_MS = 10_000
const PAUSE_MS = 1000

/**
 * The stored session, completed by the server if it answers. Nothing when there is none, when the server refuses it, or
 * when there is too little to work with.
 */
export async function restoreOnlineSession(): Promise<SessionData | undefined> {
  const { accessToken, refreshToken } = await readTokens()._unwrapOrThrow()
  if (!accessToken && !refreshToken) return undefined
  return accessToken && !isAccessTokenExpired(accessToken)
    ? loadProfile(accessToken, { mayRefresh: true })
    : renewAndLoadProfile()
}

/** For a session whose token the server has just given. */
export async function loadSessionProfile(): Promise<SessionData | undefined> {
  const answer = await withRetries(askForProfile)
  return answer.isOk() ? toSessionData(answer.value) : undefined
}

async function loadProfile(
  accessToken: string,
  { mayRefresh }: { mayRefresh: boolean },
): Promise<SessionData | undefined> {
  setSession(accessToken)
  const answer = await withRetries(askForProfile)
  if (answer.isOk()) return toSessionData(answer.value)

  if (!isAuthHttpError(answer.error)) return readWhatIsLeft()
  return mayRefresh ? renewAndLoadProfile() : undefined
}

async function renewAndLoadProfile(): Promise<SessionData | undefined> {
  const renewed = await refreshTokens()
  return renewed ? loadProfile(renewed.accessToken, { mayRefresh: false }) : readWhatIsLeft()
}

/** All that the work needs, unless the server has refused the session. A token that has run out is renewed on the way. */
async function readWhatIsLeft(): Promise<SessionData | undefined> {
  const session = await readSessionData().unwrapOr(undefined)
  if (!session) return undefined
  // The stored role is that of the last sign-in, and the person may have changed it since.
  const chosenRole = await chooseActiveRole(session.accessToken).unwrapOr(undefined)
  return { ...session, activeRole: chosenRole ?? session.activeRole }
}

async function toSessionData({ userProfile, facilities }: MeAnswer): Promise<SessionData | undefined> {
  // The client may have renewed the pair on the way: the token that the request began with is then refused.
  const { accessToken } = await readTokens()._unwrapOrThrow()
  const activeRole = await chooseActiveRole(accessToken)._unwrapOrThrow()
  const [facility, ...others] = facilities
  if (!activeRole || !facility) return undefined
  return { accessToken, activeRole, userProfile, facilities: [facility, ...others] }
}

/**
 * A new pair for the stored one. When the server refuses it, the session is over and nothing of it is left; after any
 * other failure the old pair stays.
 */
async function refreshTokens(): Promise<TokenPair | undefined> {
  // Read at the last moment, for the same reason: a used token is refused.
  const { refreshToken } = await readTokens()._unwrapOrThrow()
  if (!refreshToken) return undefined

  setSession()
  const answer = await withRetries(() =>
    userAuthenticationControllerRefreshToken({ refreshToken }, undefined, ATTEMPT_MS),
  )
  if (answer.isErr()) {
    if (isRenewalRefused(answer.error)) await clearSession()
    return undefined
  }
  const { access, refresh } = answer.value.tokens
  const renewed = { accessToken: access.token, refreshToken: refresh.token }
  await storeTokens(renewed)._unwrapOrThrow()
  return renewed
}

const askForProfile = () => userProfileControllerMe(undefined, ATTEMPT_MS)

/** Sends a request again while it may still succeed, but not on a silent line: somebody stands there and waits. */
async function withRetries<T>(request: () => ResultAsync<T>): Promise<Result<T>> {
  const startedAtMs = Date.now()
  for (let attempt = 1; ; attempt++) {
    const answer = await request()
    const isSilent = Date.now() - startedAtMs >= ATTEMPT_MS
    if (answer.isOk() || isSilent || attempt === ATTEMPTS || !isTransientHttpError(answer.error)) return answer
    await sleep(PAUSE_MS)
  }
}
