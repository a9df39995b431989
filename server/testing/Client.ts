import type { StaticEventContext } from '@/domain'
import type { RunningServer } from '../startServer'
import { Handset } from './Handset'

interface Answered {
  status: number
  // biome-ignore lint/suspicious/noExplicitAny: every route answers something else, and the test that asked knows what
  body: any
}

/** Speaks to the interface as a user's application does. */
export class Client {
  accessToken = ''
  refreshToken = ''

  constructor(private readonly server: Pick<RunningServer, 'address'>) {}

  async signIn(name: string, password = 'cocoa-demo'): Promise<Answered> {
    return this.keepTokens(await this.post('/auth/signin/email', { email: `${name}@tapro.example`, password }))
  }

  async renew(refreshToken = this.refreshToken): Promise<Answered> {
    return this.keepTokens(await this.post('/auth/refresh-token', { refreshToken }))
  }

  get = (path: string) => this.request('GET', path)
  post = (path: string, body?: unknown) => this.request('POST', path, JSON.stringify(body))

  upload(path: string, bytes: Uint8Array, type: string): Promise<Answered> {
    const form = new FormData()
    // The handset's types of a form hide Node's.
    form.append('file', new File([new Uint8Array(bytes)], 'picture', { type }) as unknown as string)
    return this.request('POST', path, form)
  }

  async request(method: string, path: string, body?: string | FormData): Promise<Answered> {
    const headers = { Authorization: this.accessToken && `Bearer ${this.accessToken}` }
    const response = await fetch(`${this.server.address}/api/v1${path}`, { method, headers, body })
    return { status: response.status, body: await response.json() }
  }

  private keepTokens(answered: Answered): Answered {
    const { tokens } = answered.body
    this.accessToken = tokens?.access.token ?? this.accessToken
    this.refreshToken = tokens?.refresh.token ?? this.refreshToken
    return answered
  }
}

/**
 * The user's client and handset, at the first of the user's facilities, and what the whole application needs to start
 * with this user signed in.
 */
export async function clientOf(server: Pick<RunningServer, 'address'>, name: string) {
  const client = new Client(server)
  await client.signIn(name)
  const { userProfile, facilities } = (await client.get('/users/me')).body
  const { id: userId, tenantId, roles: userRoles } = userProfile
  const user: StaticEventContext = { userId, tenantId, userRoles, facilityId: facilities[0].id }
  const remembered: Record<string, string> = { auth_token: client.accessToken, refresh_token: client.refreshToken }
  const facilityPath = `/facilities/${user.facilityId}`
  return { client, handset: new Handset(user), facilityPath, session: { user, remembered } }
}
