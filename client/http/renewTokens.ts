/*
 * Trades the stored refresh token for a new pair, in a fixed order: read, ask, check, announce,
 * store. A step that gives an error ends the renewal, and the stored tokens stay untouched until
 * the final write.
 */
import { asyncResult, err, fromThrowable, ok, type ResultAsync, RuntimeError } from '@/domain/kernel'
import { rolesOfAccessToken } from './accessToken'
import { type KeyValueStore, SESSION_KEYS } from './KeyValueStore'
import { TokensAnswerSchema } from './records'

const { ACTIVE_USER_ROLE, AUTH_TOKEN, REFRESH_TOKEN } = SESSION_KEYS

/**
 * A class of its own lets callers tell a missing token from a failed exchange.
 */
export class NoRefreshToken extends RuntimeError {}

interface RenewalSteps {
  /** Asks the server, and gives what it answered. */
  refresh(refreshToken: string): ResultAsync<unknown>
  /** Whether the session that asked is still the device's session. */
  isWanted(): boolean
  onRenewed(accessToken: string): void
}

/** Exchanges the stored refresh token for a new pair, stores that and gives the new access token. */
export function renewTokens(store: KeyValueStore, steps: RenewalSteps): ResultAsync<string> {
  return asyncResult(async () => {
    const stored = await store.read([REFRESH_TOKEN])
    if (stored.isErr()) return err(stored.error)
    const refreshToken = stored.value[REFRESH_TOKEN]
    if (!refreshToken) return err(new NoRefreshToken('No refresh token available'))

    const answer = await steps.refresh(refreshToken)
    if (answer.isErr()) return err(answer.error)
    const parsed = TokensAnswerSchema.safeParse(answer.value)
    if (!parsed.success) return err(new RuntimeError('Invalid token response from refresh endpoint'))
    const { access, refresh } = parsed.data.tokens

    const chosen = await store.read([ACTIVE_USER_ROLE])
    if (chosen.isErr()) return err(chosen.error)
    const activeRole = chosen.value[ACTIVE_USER_ROLE]
    // Without an active role there is nothing to compare. Decoding can throw, and `fromThrowable`
    // turns that into an error.
    const roles = activeRole ? fromThrowable(rolesOfAccessToken)(access.token) : ok([])
    if (roles.isErr()) return err(roles.error)
    if (activeRole && !roles.value.includes(activeRole)) {
      return err(new RuntimeError('Active role is not valid after token refresh'))
    }

    // Asked after the last read, as the session may have ended during any wait above. No `await`
    // stands between this check and `onRenewed`, so nothing else can run in between.
    if (!steps.isWanted()) return err(new RuntimeError('The session ended while its tokens were renewed'))
    steps.onRenewed(access.token)
    const written = await store.write({ [AUTH_TOKEN]: access.token, [REFRESH_TOKEN]: refresh.token })
    return written.map(() => access.token)
  })
}
