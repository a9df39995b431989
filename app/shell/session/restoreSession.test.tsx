/*
 * Runs `restoreOnlineSession` against a stubbed `fetch`, a faked clock and the real device store.
 * A test stores a session with `signedIn`, queues the server's answers with `serve`, and lets
 * `restore` move the clock. It then compares three things: the session that comes back, the
 * requests that were sent, and what is left on the device.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { deviceStore, hasStoredSession, readTokens, storeActiveRole } from '@/app/core/session'
import { connectHttpService } from '@/client/http'
import { base64url } from '@/domain/kernel'
import { restoreOnlineSession } from './restoreSession'

const HOUR = 3600
/**
 * Counts the tokens, so that two made in the same millisecond with the same content still differ.
 */
let made = 0
const makeToken = (secondsLeft: number, roles = ['driver', 'hub-operator']) => {
  const encode = (part: object) => base64url.encode(JSON.stringify(part))._unwrapOrThrow()
  return `${encode({})}.${encode({ exp: Date.now() / 1000 + secondsLeft, roles })}.${++made}`
}

const facility = { id: 'f', codename: 'ABC', name: 'Abc', currency: 'XAF' }
const userProfile = { id: 'u', tenantId: 't', roles: ['driver'] }
const answers = {
  profile: () => Response.json({ userProfile: { ...userProfile, firstName: null }, facilities: [facility] }),
  newTokens: () => Response.json({ tokens: { access: { token: makeToken(HOUR) }, refresh: { token: 'second' } } }),
  refused: () => new Response('', { status: 401 }),
  forbidden: () => new Response('', { status: 403 }),
  tooMany: () => new Response('', { status: 429 }),
  down: () => new Response('', { status: 503 }),
  // Stays open until the caller aborts it, which is how a request ends on a silent line.
  never: ({ signal }: RequestInit) =>
    new Promise<Response>((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Aborted')))),
}
type Answer = (request: RequestInit) => Response | Promise<Response>

/** What the server answers to each request in turn; the last answer stays. */
function serve({ me, refresh }: { me?: Answer[]; refresh?: Answer[] }) {
  const requests: string[] = []
  vi.stubGlobal('fetch', async (url: string, request: RequestInit) => {
    const { headers, body } = request
    const isRefresh = url.endsWith('/refresh-token')
    // A renewal is noted by the refresh token it spends, any other request by its Authorization
    // header. One list thus shows both the order and the token used.
    requests.push(isRefresh ? JSON.parse(String(body)).refreshToken : (headers as Record<string, string>).Authorization)
    const queue = (isRefresh ? refresh : me) ?? []
    // With two or more answers left the first is taken off; the last one is not, so it serves all
    // later requests.
    const answer = queue.length > 1 ? queue.shift() : queue[0]
    if (!answer) throw new TypeError(`Unexpected request: ${url}`)
    return answer(request)
  })
  return requests
}

/** As long as anybody has to wait for it. */
async function restore() {
  const restored = restoreOnlineSession()
  // Ten seconds are as long as one attempt may take. That covers a request that is aborted for
  // silence, and also three quick failures with two pauses of one second between them.
  await vi.advanceTimersByTimeAsync(10_000)
  return restored
}

beforeEach(() => {
  // Only these are faked; promises settle as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  connectHttpService({
    baseUrl: 'http://server',
    version: '1',
    keyValueStore: deviceStore,
    onTokenRenewed() {},
    onSessionClosed() {},
  })
})
afterEach(async () => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  localStorage.clear()
})

/**
 * Leaves on the device what an earlier sign-in as a driver would: both tokens and the session
 * data.
 */
async function signedIn(secondsLeft: number) {
  const accessToken = makeToken(secondsLeft)
  const session = { accessToken, activeRole: 'driver', userProfile, facilities: [facility] }
  await deviceStore.write({
    auth_token: accessToken,
    refresh_token: 'first',
    user_profile: JSON.stringify({ ...session, isFromDevice: true }),
  })
  return accessToken
}

it('asks nobody when nobody was signed in', async () => {
  const requests = serve({})
  expect(await restore()).toBeUndefined()
  expect(requests).toEqual([])
})

it('renews a token that is about to expire before it uses it', async () => {
  // Twenty seconds are left, yet the token already counts as expired, so the first request has to
  // be the renewal.
  await signedIn(20)
  const requests = serve({ me: [answers.profile], refresh: [answers.newTokens] })
  const session = await restore()
  const stored = (await readTokens())._unwrapOrThrow()
  expect(stored.refreshToken).toBe('second')
  expect(session).toMatchObject({ accessToken: stored.accessToken, activeRole: 'driver', userProfile })
  expect(requests).toEqual(['first', `Bearer ${stored.accessToken}`])
})

it('goes on with the token that was renewed on the way, not with the refused one', async () => {
  const refused = await signedIn(HOUR)
  // The 401 makes the client renew the pair within the same request, so the token that
  // `restoreOnlineSession` began with is out of date when the profile arrives.
  serve({ me: [answers.refused, answers.profile], refresh: [answers.newTokens] })
  const session = await restore()
  expect(session?.accessToken).toBe((await readTokens())._unwrapOrThrow().accessToken)
  expect(session?.accessToken).not.toBe(refused)
})

it('never sends a refresh token twice', async () => {
  await signedIn(HOUR)
  // The 401 makes the client spend 'first' by itself. The 403 that follows makes `loadProfile`
  // renew once more, and this must use the 'second' that was stored meanwhile.
  const requests = serve({ me: [answers.refused, answers.forbidden, answers.profile], refresh: [answers.newTokens] })
  expect(await restore()).toMatchObject({ userProfile })
  expect(requests.filter(request => !request.startsWith('Bearer'))).toEqual(['first', 'second'])
})

it.each([
  { name: 'a line without answers', me: [answers.never], attempts: 1, secondsLeft: HOUR },
  { name: 'a server in trouble', me: [answers.down], attempts: 3, secondsLeft: HOUR },
  { name: 'a line without answers and an expired token', refresh: [answers.never], attempts: 1, secondsLeft: 0 },
  { name: 'a server with too much to do', refresh: [answers.tooMany], attempts: 1, secondsLeft: 0 },
  { name: 'a refused refresh token', refresh: [answers.refused], attempts: 1, secondsLeft: 0, isClosed: true },
])('with $name it restores what the device has, in the role chosen last, or closes it', async expected => {
  // What remains in `server` are the answers of the one route that a row should take: `me` for a
  // valid token, `refresh` for an expired one.
  const { secondsLeft, attempts, isClosed = false, ...server } = expected
  await signedIn(secondsLeft)
  await storeActiveRole('hub-operator')
  const requests = serve(server)
  // The stored session says 'driver', so 'hub-operator' can only come from the role stored after
  // it.
  const restored = expect.objectContaining({ isFromDevice: true, activeRole: 'hub-operator' })
  expect(await restore()).toEqual(isClosed ? undefined : restored)
  expect(requests).toHaveLength(attempts)
  expect((await hasStoredSession())._unwrapOrThrow()).toBe(!isClosed)
})
