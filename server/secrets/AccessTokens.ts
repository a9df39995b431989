import { randomUUID } from 'node:crypto'
import {
  type CDateTime,
  err,
  fromThrowable,
  ok,
  type Result,
  type TenantId,
  type UserId,
  type UserRole,
} from '@/domain'
import { Refusal } from '../http/Refusal'
import type { Secret } from './Secret'

/** Who sends a request, as the token says. */
export interface SignedIn {
  userId: UserId
  tenantId: TenantId
  roles: readonly UserRole[]
  /** One sign-in on one handset. */
  sessionId: string
}

interface TokenBody extends Omit<SignedIn, 'userId'> {
  sub: UserId
  /** In seconds since 1970. */
  exp: number
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')
const decode = fromThrowable((text: string): TokenBody => JSON.parse(Buffer.from(text, 'base64url').toString()))

const HEADER = encode({ alg: 'HS256', typ: 'JWT' })

/** Short-lived tokens that the server knows by its signature alone. */
export class AccessTokens {
  private signer: Secret

  constructor(
    private readonly secret: Secret,
    private readonly now: () => CDateTime,
    private readonly lifeInSeconds: number,
  ) {
    this.signer = secret.for('access tokens')
  }

  issue({ userId, ...signedIn }: SignedIn): string {
    const exp = Math.floor(this.now().toSeconds()) + this.lifeInSeconds
    // Without an id of its own, a token made in the same second would be the same token.
    const body: TokenBody & { jti: string } = { sub: userId, ...signedIn, exp, jti: randomUUID() }
    const signed = `${HEADER}.${encode(body)}`
    return `${signed}.${this.signer.sign(signed)}`
  }

  read(token: string): Result<SignedIn, Refusal> {
    const refused = err(new Refusal(401, 'Sign in or renew the token'))
    const [header, body = '', signature = ''] = token.split('.')
    if (!this.signer.hasSigned(`${header}.${body}`, signature)) return refused
    const decoded = decode(body)
    if (decoded.isErr() || decoded.value.exp <= this.now().toSeconds()) return refused
    const { sub: userId, tenantId, roles, sessionId } = decoded.value
    return ok({ userId, tenantId, roles, sessionId })
  }

  /** From here on no token given out so far is good any more. */
  expireAll(): void {
    this.signer = this.secret.for(`access tokens after ${randomUUID()}`)
  }
}
