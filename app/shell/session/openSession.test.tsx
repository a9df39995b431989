/*
 * Checks that `openSession` waits for a write that the earlier person has confirmed before it
 * takes their identity away. A promise holds that write open while the new session starts, and the
 * author is read only after its release.
 */
import { QueryClient } from '@tanstack/react-query'
import { expect, it, vi } from 'vitest'
import { confirmedWrites } from '@/app/frame/guard'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { base64url, entityManager, ResultAsync, sleep } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { openSession } from './openSession'

it('lets the person before finish what they confirmed, as its author', async () => {
  startClient('driver')
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }))
  const getAuthor = () => entityManager().eventContextProvider.get('userId').unwrapOr(undefined)
  let goOn = () => {}
  const news = new Promise<void>(resolve => {
    goOn = resolve
  })
  const author = confirmedWrites.watch(ResultAsync.fromSafePromise(news).map(getAuthor))

  const encode = (part: object) => base64url.encode(JSON.stringify(part))._unwrapOrThrow()
  const accessToken = `${encode({})}.${encode({ roles: ['hub-operator'] })}.`
  const opened = openSession({ accessToken, refreshToken: 'refresh' }, new QueryClient())
  // Time for `openSession` to get as far as it can. If it did not wait, the driver's id would be
  // gone before `getAuthor` runs.
  await sleep(50)
  goOn()
  expect((await author)._unsafeUnwrap()).toBe(contexts.driver.userId)
  await opened
  expect(getAuthor()).toBeUndefined()
})
