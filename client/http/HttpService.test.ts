/*
 * Runs `HttpService` against a peer that answers requests as each test decides, by path and by the
 * token it was sent. `startDevice` connects the two and opens the stored session, if there is one;
 * `get` then boils an answer down to one comparable value. A 401 sets off a renewal at `REFRESH`,
 * after which the request is repeated with the new token. What the peer received, what the store
 * holds and what the application was told are collected as they happen, so the tests can check the
 * order and number of steps as well as the outcome.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { type Result, sleep } from '@/domain/kernel'
import { type PeerAnswer, type PeerRequest, startPeer } from '../testing/httpPeer'
import { memoryKeyValueStore } from '../testing/memoryKeyValueStore'
import { getHttpStatus, isAuthHttpError, isTransientHttpError } from './HttpError'
import { HttpService } from './HttpService'
import type { Answer } from './send'

const REFRESH = '/api/v1/auth/refresh-token'

/**
 * The number makes each token a different text, so the peer can tell an old one from a renewed
 * one. The roles must include the session's `active_user_role`, or the renewal is given up.
 */
const tokenOf = (number: number, roles = ['driver']) =>
  `e30.${Buffer.from(JSON.stringify({ number, roles })).toString('base64url')}.sign`

/**
 * Access and refresh token share a number: `pairOf(1)` brings `tokenOf(1)` and "refresh 1", in the
 * form the renewal expects.
 */
const pairOf = (number: number, roles?: string[]): PeerAnswer => ({
  json: { tokens: { access: { token: tokenOf(number, roles) }, refresh: { token: `refresh ${number}` } } },
})

const session = { auth_token: tokenOf(0), refresh_token: 'refresh 0', user_profile: '{}', active_user_role: 'driver' }

/** A device with a session, and what it told the application. */
async function startDevice(
  answer: (request: PeerRequest) => PeerAnswer | Promise<PeerAnswer>,
  stored: Record<string, string> = { ...session },
) {
  const { baseUrl, requests } = await startPeer(answer)
  // Tokens and "closed" go into one list, so that an unexpected or repeated call shows up as well.
  const told: string[] = []
  const log: unknown[] = []
  const service = new HttpService({
    baseUrl: `${baseUrl}/`,
    version: '1.2',
    keyValueStore: memoryKeyValueStore(stored),
    logRequest: (...line) => log.push(line),
    onTokenRenewed: token => told.push(token),
    onSessionClosed: () => told.push('closed'),
  })
  // With an empty store this is undefined, and the requests go out without a token.
  service.setSession(stored.auth_token)
  const get = async (path: string) => outcomeOf(await service.request({ method: 'GET', path }))
  return { service, get, requests, stored, told, log }
}

/**
 * Data when it succeeded, else the status, else the message when no status came: 'done', 401 or
 * 'Network Error'.
 */
const outcomeOf = (answer: Result<Answer>) =>
  answer.match(
    ({ data }) => data,
    error => getHttpStatus(error) ?? error.message,
  )

test('requests that meet a token which ran out share one renewal, however late they are answered', async () => {
  let answerSlow = () => {}
  const slow = new Promise<void>(resolve => {
    answerSlow = resolve
  })
  const device = await startDevice(async ({ path, authorization }) => {
    if (path === REFRESH) return pairOf(1)
    if (authorization === `Bearer ${tokenOf(1)}`) return { json: path }
    // Only the first sending of /slow gets here, as the repeated one carries token 1 and is
    // answered above. Its 401 is held back until the renewal is over, so it finds a session with
    // another token than its own and is repeated without a second renewal.
    if (path === '/slow') await slow
    return { status: 401 }
  })
  const late = device.get('/slow')
  expect(await Promise.all(['/a', '/b', '/c'].map(device.get))).toEqual(['/a', '/b', '/c'])
  answerSlow()
  expect(await late).toBe('/slow')

  // Exactly one renewal, and it carries no token: `renewSession` empties the authorization before
  // it asks.
  const renewals = device.requests.filter(({ path }) => path === REFRESH)
  expect(renewals.map(({ authorization, json }) => [authorization, json])).toEqual([
    ['', { refreshToken: 'refresh 0' }],
  ])
  expect(device.told).toEqual([tokenOf(1)])
  expect(device.stored).toEqual({ ...session, auth_token: tokenOf(1), refresh_token: 'refresh 1' })
})

// What every request that waited for it fails with, and whether the session outlives it.
test.each<[string, PeerAnswer, outcome: unknown, isKept: boolean]>([
  ['no answer', { isCut: true }, 'Network Error', true],
  ['a page of something on the way', { text: '<html>' }, 'Network Error', true],
  ['a server in trouble', { status: 503 }, 503, true],
  ['too many requests', { status: 429 }, 429, true],
  ['a refusal', { status: 401 }, 401, false],
  ['a refusal of its form', { status: 400 }, 400, false],
  ['a refusal of the person', { status: 403 }, 403, false],
  [
    'half a pair',
    { json: { tokens: { access: { token: tokenOf(1) } } } },
    'Invalid token response from refresh endpoint',
    false,
  ],
  ['a role that was taken away', pairOf(1, ['agent']), 'Active role is not valid after token refresh', false],
])('a renewal that ends in %s', async (_, renewal, outcome, isKept) => {
  // The pause keeps the renewal open until the 401 of the second request is in, so that it joins.
  // If it came after a renewal that kept the session, it would find its own old token still there
  // and start another one.
  const answer = async ({ path }: PeerRequest) => {
    if (path !== REFRESH) return { status: 401 }
    await sleep(20)
    return renewal
  }
  // This entry is not among `SESSION_KEYS`, so it must outlive a session that is closed.
  const device = await startDevice(answer, { ...session, trip_started_at: 'today' })
  // A copy, because the store changes `stored` itself.
  const before = { ...device.stored }
  expect(await Promise.all(['/first', '/waiting'].map(device.get))).toEqual([outcome, outcome])
  // The two requests and the one renewal they share; neither is repeated after a failure.
  expect(device.requests).toHaveLength(3)
  expect(device.stored).toEqual(isKept ? before : { trip_started_at: 'today' })
  expect(device.told).toEqual(isKept ? [] : ['closed'])

  // A kept session has its old token back: /next is sent with it, refused, and tries a renewal
  // again. After a closed one it goes out without a token, and with no refresh token left no
  // renewal reaches the server.
  await device.get('/next')
  const next = device.requests.slice(3).map(({ path, authorization }) => [path, authorization])
  expect(next).toEqual(
    isKept
      ? [
          ['/next', `Bearer ${session.auth_token}`],
          [REFRESH, ''],
        ]
      : [['/next', '']],
  )
})

test('a renewal without an answer keeps nobody waiting for long', async () => {
  const device = await startDevice(({ path }) => (path === REFRESH ? new Promise(() => {}) : { status: 401 }))
  // Set before the requests start, so that the time limits they set are under the test's control.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const outcomes = Promise.all(['/first', '/waiting'].map(device.get))
  // The third request is the renewal. Time may only be moved on once it is under way, or its limit
  // would not have begun to run.
  await vi.waitFor(() => expect(device.requests).toHaveLength(3))
  // The whole of `RENEWAL_TIMEOUT_MS`, far below the ten minutes that other requests get by
  // default.
  vi.advanceTimersByTime(15_000)
  expect(await outcomes).toEqual(['Network Error', 'Network Error'])
  expect(device.stored).toEqual(session)
})

// Without a refresh token there is nothing to renew, so the first 401 is handed back instead of an
// error about the renewal.
test('a wrong password on a device without a session is what the server says it is', async () => {
  const device = await startDevice(() => ({ status: 401 }), {})
  expect(await device.get('/api/v1/auth/signin/email')).toBe(401)
  expect(device.requests).toHaveLength(1)
})

test('a server that refuses every token is not asked for ever', async () => {
  let renewals = 0
  const device = await startDevice(({ path }) => (path === REFRESH ? pairOf(++renewals) : { status: 401 }))
  expect(await Promise.all([device.get('/first'), device.get('/waiting')])).toEqual([401, 401])
  // The request that starts the first renewal is repeated once and then returns its 401. The other
  // only waited for it, so its repetition may start a renewal of its own; after that second one it
  // gives up too.
  expect(renewals).toBe(2)
})

test('a session that somebody opened meanwhile is left alone by the renewal of the one before', async () => {
  const device = await startDevice(({ path, authorization }) => {
    if (path !== REFRESH) return authorization === 'Bearer theirs' ? { json: 'done' } : { status: 401 }
    // Happens while the renewal is still unanswered. `setSession` puts a new object in place of
    // the session, by which the renewal notices that it is no longer wanted.
    device.service.setSession('theirs')
    Object.assign(device.stored, { auth_token: 'theirs', refresh_token: 'their refresh' })
    return pairOf(1)
  })
  // The request is not repeated with the other session's token, but fails.
  expect(await device.get('/mine')).toBe('The session ended while its tokens were renewed')
  expect(device.stored).toMatchObject({ auth_token: 'theirs', refresh_token: 'their refresh' })
  expect(await device.get('/theirs')).toBe('done')
})

test('neither the log nor an error tells a secret', async () => {
  const secrets = { password: 'pass 1', currentPassword: 'pass 2', newPassword: 'pass 3', refreshToken: 'pass 4' }
  // The answer to /works holds a pair of tokens, so the masking of answers is tried as well as
  // that of requests.
  const device = await startDevice(({ path }) => (path === '/fails' ? { status: 400 } : pairOf(1)))
  const body = { email: 'driver@tapro.example', ...secrets }
  const failed = await device.service.request({ method: 'POST', path: '/fails', body })
  await device.service.request({ method: 'POST', path: '/works', body })

  const error = failed._unsafeUnwrapErr()
  // An error's message is not enumerable, so JSON leaves it out unless it is added by hand.
  const told = JSON.stringify([device.log, error, { ...error }, error.message])
  // Shows that log and error do tell something; otherwise the check for secrets would pass on
  // nothing.
  expect(told).toContain('driver@tapro.example')
  expect(told).toContain('"status":400')
  expect(told).not.toMatch(/pass \d|head\.|refresh \d/)
})

test('sends what the server wants to know', async () => {
  const device = await startDevice(() => ({ json: 'done' }))
  await device.service.request({ method: 'POST', path: '/a', query: { b: 'c d' }, body: { e: 1 } })
  // An empty token has to drop the header altogether, not send an empty one.
  device.service.setSession('')
  await device.service.request({ method: 'POST', path: '/next' })
  const [first, next] = device.requests
  expect(first).toMatchObject({
    path: '/a?b=c+d',
    json: { e: 1 },
    headers: { expires: '0', pragma: 'no-cache', 'cache-control': 'no-cache', 'x-user-agent': 'TAPRO/op/1.2' },
  })
  expect(next?.headers).not.toHaveProperty('authorization')
  expect(next?.headers).not.toHaveProperty('content-type')
})

test('tells a failure that may pass from a refusal', async () => {
  const device = await startDevice(async ({ path }) => {
    if (path === '/never') await new Promise(() => {})
    // The path names the status: /503 is answered with 503.
    return { status: Number(path.slice(1)) }
  })
  const fail = async (path: string, options = {}) =>
    (await device.service.request({ method: 'GET', path, ...options }))._unsafeUnwrapErr()
  const caller = new AbortController()
  const cancelled = fail('/never', { signal: caller.signal })
  caller.abort()
  const errors = await Promise.all([
    ...[400, 403, 404, 500, 503].map(status => fail(`/${status}`)),
    fail('/never', { timeoutMs: 20 }),
    cancelled,
  ])
  // The last two are the timeout and the cancelled request. Neither has a status, which counts as
  // transient.
  expect(errors.map(isTransientHttpError)).toEqual([false, false, false, true, true, true, true])
  expect(errors.map(isAuthHttpError)).toEqual([false, true, false, false, false, false, false])
  expect(errors.slice(5).map(({ message }) => message)).toEqual(['Network Error', 'Query was cancelled'])
  // The class decides, not the message.
  expect(isTransientHttpError(new Error('Network Error'))).toBe(false)
})

test('gives up on a server that has fallen silent, not on one that is slow or gets much', async () => {
  // With `everyMs` at 600 / length, /slow sends its four pieces 150 ms apart: longer than 400 ms
  // in all, but never silent for that long. /silent has one piece and a pace of 600 ms, which is
  // beyond the limit.
  const pieces = { '/slow': ['["', 'é', 'a', 'b'], '/silent': ['['] }
  const device = await startDevice(async ({ path }) => {
    // Silent for 600 ms too, yet expected to succeed: this request has a body of 2,000 characters,
    // the others none.
    if (path === '/much') return sleep(600).then(() => ({ json: ['c'] }))
    const texts = pieces[path as keyof typeof pieces]
    return { pieces: { texts, everyMs: 600 / texts.length }, text: '"]' }
  })
  const post = async (path: string, body?: string) =>
    outcomeOf(await device.service.request({ method: 'POST', path, body, silenceMs: 400 }))
  const outcomes = await Promise.all([post('/slow'), post('/silent'), post('/much', 'm'.repeat(2_000))])
  expect(outcomes).toEqual([['éab'], 'Network Error', ['c']])
})
