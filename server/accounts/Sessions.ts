import { createHash, randomBytes, randomUUID } from 'node:crypto'
import {
  asyncResult,
  type CDateTime,
  err,
  ok,
  type Result,
  type ResultAsync,
  type UserId,
  type UserRole,
} from '@/domain'
import { Refusal } from '../http/Refusal'
import type { AccessTokens } from '../secrets/AccessTokens'
import type { Database } from '../storage/Database'
import type { Directory, User } from './Directory'
import { hashPassword, isPassword } from './passwords'

interface SessionTokens {
  tokens: { access: { token: string }; refresh: { token: string } }
  userRoles: UserRole[]
}

interface RefreshToken {
  hash: string
  replaces: string | null
  sessionId: string
  userId: UserId
}

/** Long: who works in the field can't sign in again there. */
const LIFE = { days: 90 }
const GRACE = { seconds: 60 }

/** The handsets that are signed in. */
export class Sessions {
  constructor(
    private readonly db: Database,
    private readonly directory: Directory,
    private readonly accessTokens: AccessTokens,
    private readonly now: () => CDateTime,
  ) {}

  signIn(email: string, password: string): ResultAsync<SessionTokens, Refusal> {
    return asyncResult(async () => {
      const user = this.directory.findUserByEmail(email)
      const isRight = await isPassword(password, user?.passwordHash)
      return user && isRight
        ? ok(this.issueTokens(user, randomUUID()))
        : err(new Refusal(401, 'Wrong e-mail address or password'))
    })
  }

  /**
   * Gives new tokens. The used refresh token stays good until its successor is used, and a minute longer: the answer may
   * never reach the handset, and two of its requests may renew at once.
   */
  renew(refreshToken: string): Result<SessionTokens, Refusal> {
    this.db.run('DELETE FROM refresh_tokens WHERE valid_until <= ?', this.now().toMillis())
    const used = this.find(refreshToken)
    const user = used && this.directory.findUser(used.userId)
    if (!user) return err(new Refusal(401, 'The session is over'))

    this.db.run(
      'UPDATE refresh_tokens SET valid_until = min(valid_until, ?) WHERE hash = ?',
      this.now().plus(GRACE).toMillis(),
      used.replaces,
    )
    return ok(this.issueTokens(user, used.sessionId, used.hash))
  }

  /** Takes any token, even one that is long gone: nobody may be kept from signing out. */
  end(refreshToken: string): void {
    const sessionId = this.find(refreshToken)?.sessionId
    if (sessionId) this.db.run('DELETE FROM refresh_tokens WHERE session_id = ?', sessionId)
  }

  endAll(): void {
    this.db.run('DELETE FROM refresh_tokens')
    this.accessTokens.expireAll()
  }

  /** Whoever is signed in stays so. */
  changePassword(userId: UserId, current: string, next: string): ResultAsync<void, Refusal> {
    return asyncResult(async () => {
      const isRight = await isPassword(current, this.directory.findUser(userId)?.passwordHash)
      // 401 would mean that the session is over.
      if (!isRight) return err(new Refusal(403, 'The current password is wrong'))
      this.directory.changePassword(userId, await hashPassword(next))
      return ok()
    })
  }

  private find(refreshToken: string): RefreshToken | undefined {
    return this.db.first(
      'SELECT hash, replaces, session_id AS sessionId, user_id AS userId FROM refresh_tokens WHERE hash = ?',
      hashOf(refreshToken),
    )
  }

  private issueTokens({ id: userId, tenantId, roles }: User, sessionId: string, replaces: string | null = null) {
    const refreshToken = randomBytes(32).toString('base64url')
    this.db.run(
      'INSERT INTO refresh_tokens (hash, replaces, session_id, user_id, valid_until) VALUES (?, ?, ?, ?, ?)',
      ...[hashOf(refreshToken), replaces, sessionId, userId, this.now().plus(LIFE).toMillis()],
    )
    const accessToken = this.accessTokens.issue({ userId, tenantId, roles, sessionId })
    return { tokens: { access: { token: accessToken }, refresh: { token: refreshToken } }, userRoles: roles }
  }
}

// Only this is kept. The tokens are random, so a plain hash can't be guessed back.
const hashOf = (token: string) => createHash('sha256').update(token).digest('base64url')
