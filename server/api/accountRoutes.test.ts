/*
 * Tests the account routes over HTTP against a running server, whose clock is the variable time.
 * Each test begins with a newly signed-in driver, but server, clock and stored data are shared:
 * what one test changes stays for the next. That is why time only moves forward.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { CDateTime } from '@/domain'
import { type RunningServer, startServer } from '..'
import { Client } from '../testing/Client'

let server: RunningServer
let driver: Client
/**
 * The server reads this through a closure, so assigning a new time takes effect with its next
 * request.
 */
let time = CDateTime.now()
const pass = (duration: object) => {
  time = time.plus(duration)
}

beforeAll(async () => {
  server = await startServer({ port: 0, seed: 'staff', now: () => time })._unwrapOrThrow()
})
afterAll(() => server.stop())
beforeEach(async () => {
  driver = new Client(server)
  await driver.signIn('driver')
})

describe('a session', () => {
  test('lives on when the answer to a renewal is lost, and the old token ends once its successor is used', async () => {
    const { refreshToken: first } = driver
    await driver.renew()
    // Long enough for the access token to run out, while refresh tokens last 90 days.
    pass({ days: 20 })
    expect((await driver.get('/users/me')).status).toBe(401)
    // The first token still works, since no successor of it has been used yet.
    expect((await driver.renew(first)).status).toBe(200)
    // Now a successor is used, which cuts the life of the first token to 60 seconds. So it still
    // works at once, and is gone two minutes later.
    expect((await driver.renew()).status).toBe(200)
    // Two requests of one handset may renew at once.
    expect((await driver.renew(first)).status).toBe(200)
    pass({ minutes: 2 })
    expect((await driver.renew(first)).status).toBe(401)
    expect((await driver.renew()).status).toBe(200)
    expect((await driver.get('/users/me')).status).toBe(200)
  })

  // The second round sends a token that the first has already deleted. Sessions.end finds nothing
  // then and still succeeds.
  test('ends with the sign-out, which nothing keeps from succeeding', async () => {
    for (const refreshToken of [driver.refreshToken, driver.refreshToken, ''])
      expect((await driver.post('/auth/logout', { refreshToken })).status).toBe(200)
    expect((await driver.renew()).status).toBe(401)
  })

  test('outlives the password that it began with', async () => {
    const accountant = new Client(server)
    await accountant.signIn('accountant')
    const change = async (currentPassword: string, newPassword: string) =>
      (await accountant.post('/auth/change-password', { currentPassword, newPassword })).status
    expect(await change('wrong', 'chocolate')).toBe(403)
    // Five characters, one too few for the schema: refused before the current password is even
    // looked at.
    expect(await change('cocoa-demo', 'short')).toBe(400)
    expect(await change('cocoa-demo', 'chocolate')).toBe(200)
    // The change touches only the hash of the user and no refresh token. The new password stays in
    // force for the rest of this file.
    expect((await accountant.renew()).status).toBe(200)
    expect((await accountant.signIn('accountant')).status).toBe(401)
    expect((await accountant.signIn('accountant', 'chocolate')).status).toBe(200)
  })
})

test('a profile photo is seen by whoever has its address, and by nobody who guesses one', async () => {
  const picture = new Uint8Array([0x89, 0x50, 0x4e, 0x47])
  const { photoUrl } = (await driver.upload('/users/user-photo', picture, 'image/png')).body
  // Equal although it is computed anew: the address runs to 30 days after the start of the day,
  // and the clock stands still here.
  expect((await driver.get('/users/me')).body.userProfile.photoUrl).toBe(photoUrl)

  const response = await fetch(photoUrl)
  expect(new Uint8Array(await response.arrayBuffer())).toEqual(picture)
  expect(response.headers.get('content-security-policy')).toContain('sandbox')
  expect((await fetch(photoUrl.replace(/until=\d/, 'until=9'))).status).toBe(403)

  expect((await driver.upload('/users/user-photo', picture, 'image/svg+xml')).status).toBe(415)
  // One byte more than the limit of 1,048,576.
  expect((await driver.upload('/users/user-photo', new Uint8Array(1_048_577), 'image/png')).status).toBe(413)
  expect((await driver.request('DELETE', '/users/user-photo')).status).toBe(200)
  expect((await driver.get('/users/me')).body.userProfile.photoUrl).toBe('')
  // The address itself has not run out, but its content was removed together with the photo.
  expect((await fetch(photoUrl)).status).toBe(404)
})

// The first body is cut off and the second lacks its field; both count as the sender's mistake. A
// known path with the wrong method is as unknown as any other, since the method belongs to the key
// of a route.
test.each([
  [400, 'POST', '/auth/refresh-token', '{"refreshToken":'],
  [400, 'POST', '/auth/refresh-token', '{}'],
  [413, 'POST', '/auth/refresh-token', JSON.stringify({ refreshToken: 'x'.repeat(2_000_000) })],
  [404, 'GET', '/auth/refresh-token'],
  [404, 'GET', '//'],
  [200, 'GET', '/status'],
])('it answers %d to %s %s', async (status, method, path, body?) => {
  expect((await driver.request(method, path, body)).status).toBe(status)
})

// Only the claims are exchanged. The signature is still the one made for the old claims, so it no
// longer fits.
test('a token that somebody changed is worth nothing', async () => {
  const [header, body = '', signature] = driver.accessToken.split('.')
  const claims = { ...JSON.parse(Buffer.from(body, 'base64url').toString()), roles: ['superadmin'] }
  driver.accessToken = [header, Buffer.from(JSON.stringify(claims)).toString('base64url'), signature].join('.')
  expect((await driver.get('/users/me')).status).toBe(401)
})
