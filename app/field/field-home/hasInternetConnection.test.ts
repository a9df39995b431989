/*
 * Checks which server answers count as a connection, with a mocked request and fake timers, so
 * that no case really waits.
 */
import { expect, it, vi } from 'vitest'
import { xhrService } from '@/client'
import { errAsync, okAsync, sleepResult } from '@/domain/kernel'
import { hasInternetConnection } from './hasInternetConnection'

const answer = (status: unknown, httpStatus = 200) => okAsync({ status: httpStatus, data: { status } })

it.each([
  ['is well', () => answer(true), true],
  ['says so in another form', () => answer('true'), false],
  ['is not well', () => answer(false), false],
  ['gives an empty answer', () => okAsync({ status: 200, data: undefined }), false],
  ['has only taken the request', () => answer(true, 202), false],
  ['is not reached', () => errAsync(new Error('Network Error')), false],
  ['answers too late', () => sleepResult(3100).andThen(() => answer(true)), false],
])('a server that %s: %s', async (_, request, isReachable) => {
  vi.useFakeTimers()
  vi.spyOn(xhrService, 'request').mockImplementation(request)
  const asked = hasInternetConnection()
  // 3200 ms passes both the limit of 3000 ms and the late answer at 3100 ms. In that last case the
  // timer has already settled the race with false when the true answer arrives.
  await vi.advanceTimersByTimeAsync(3200)
  expect(await asked).toBe(isReachable)
})
