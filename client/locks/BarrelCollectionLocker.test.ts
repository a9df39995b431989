/*
 * Drives a barrel collection with its locking hooks against a lock server in memory, on a fake
 * clock. Each test changes the list through outcomeOf, which lets time pass until the answers are
 * in, and then compares the outcome or the requests that the server wrote down. The map of names
 * turns generated ids into letters, so that a request reads like "lock a b".
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  AsyncBarrelCollection,
  Barrel,
  BarrelId,
  FullBarrelId,
  registerBarrelPackage,
} from '@/domain/collection/barrel'
import { asyncResult, errAsync, ok, type ResultAsync, sleep } from '@/domain/kernel'
import { contexts, startInMemory, testFacility } from '@/domain/kernel/testing'
import { HttpError } from '../http/HttpError'
import type { LockAnswer } from '../http/records'
import { ApiLocker, BarrelCollectionLocker, BarrelLockFailed } from '.'

const REQUEST_MS = 100

/** A server that locks what nobody else has, and the requests that reached it. */
class LockServer {
  readonly requests: string[] = []
  readonly ofOthers = new Set<string>()
  isUnreachable = false

  readonly client = {
    acquireLocks: ({ ids, ...request }: { ids: readonly string[]; durationSeconds: number; type: string }) => {
      // The locker is made without options, so the 30 seconds are its default. Whatever else the
      // request holds besides the ids must match exactly.
      expect(request).toEqual({ facilityId: testFacility.id, type: 'barrel', durationSeconds: 30 })
      return this.answer('lock', ids)
    },
    releaseLocks: ({ ids }: { ids: readonly string[] }) => this.answer('release', ids),
  }

  private answer(request: string, ids: readonly string[]): ResultAsync<LockAnswer> {
    // Written down before the server may turn out unreachable, so that requests that fail are
    // counted too.
    this.requests.push([request, ...ids.map(id => names.get(id))].join(' '))
    if (this.isUnreachable) return errAsync(new HttpError('Network Error', { method: 'POST', path: '/' }))
    return asyncResult(async () => {
      await sleep(REQUEST_MS)
      return ok({
        success: ids.filter(id => !this.ofOthers.has(id)),
        busy: ids.filter(id => this.ofOthers.has(id)),
      })
    })
  }
}

const names = new Map<string, string>()
function makeBarrel(name: string): Barrel {
  const barrel = new Barrel(FullBarrelId(BarrelId.generate(), contexts.driver))
  names.set(barrel.id, name)
  return barrel
}

let server: LockServer
let list: AsyncBarrelCollection
/**
 * Empty until beforeEach makes new barrels for each test.
 */
let [a, b, c] = [] as unknown as [Barrel, Barrel, Barrel]

beforeEach(() => {
  vi.useFakeTimers()
  startInMemory(contexts.driver)
  registerBarrelPackage()
  server = new LockServer()
  list = BarrelCollectionLocker.injectInto(new AsyncBarrelCollection(), new ApiLocker(server.client))
  ;[a, b, c] = [makeBarrel('a'), makeBarrel('b'), makeBarrel('c')]
})
afterEach(() => void vi.useRealTimers())

/** What came of it: the names of the barrels that are not ours, or the error. */
async function outcomeOf(change: ResultAsync<unknown>) {
  // The clock must move before the await, as the server's sleep would never end on a fake one.
  // Each call takes 1000 ms, which also counts towards the age of the locks.
  await vi.advanceTimersByTimeAsync(10 * REQUEST_MS)
  return (await change).match(
    () => 'done',
    error => (error instanceof BarrelLockFailed ? error.getBarrelIds().map(id => names.get(id)) : error.message),
  )
}
const listed = () => list.exportEntityIds().map(id => names.get(id))

test('holds a lock on every barrel of the list, renews them with the next request and gives them back', async () => {
  expect(await outcomeOf(list.add(a))).toBe('done')
  expect(await outcomeOf(list.add(b))).toBe('done')
  expect(await outcomeOf(list.remove(a))).toBe('done')
  // Locks are due for renewal 30 - 5 = 25 seconds after their request. "lock a b" left at 1 s and
  // is due at 26 s; now it is 28 s, so the next add sends "lock b" and the one after it nothing.
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await outcomeOf(list.add(b))).toBe('done')
  expect(await outcomeOf(list.add(b))).toBe('done')
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await outcomeOf(list.add(c))).toBe('done')
  await vi.advanceTimersByTimeAsync(25_000)
  // Gives two requests: c is released first, then the renewal that is due asks for what remains,
  // b.
  expect(await outcomeOf(list.remove(c))).toBe('done')
  expect(await outcomeOf(list.finalize())).toBe('done')
  expect(server.requests).toEqual([
    'lock a',
    'lock a b',
    'release a',
    'lock b',
    'lock b c',
    'release c',
    'lock b',
    'release b',
  ])
})

test('a barrel that somebody else has does not join the list, until it is free', async () => {
  server.ofOthers.add(a.id)
  // Both adds start before either is answered. ApiLock runs them one after the other, so the
  // refused a is out of its ids before b is asked for.
  expect(await Promise.all([outcomeOf(list.add(a)), outcomeOf(list.add(b))])).toEqual([['a'], 'done'])
  expect(listed()).toEqual(['b'])
  server.ofOthers.clear()
  expect(await outcomeOf(list.add(a))).toBe('done')
})

test('a lock that was lost is told of with every further barrel, until the lost one is taken off', async () => {
  await outcomeOf(list.add(a))
  // Past both the renewal and the 30 seconds of the lock. The server here lets no lock run out by
  // itself; the next line plays the loss.
  await vi.advanceTimersByTimeAsync(31_000)
  server.ofOthers.add(a.id)
  expect(await outcomeOf(list.add(b))).toEqual(['a'])
  expect(await outcomeOf(list.add(b))).toEqual(['a'])
  await outcomeOf(list.remove(a))
  expect(await outcomeOf(list.add(b))).toBe('done')
  // The refusal had already taken a out of the lock's ids, so removing it found nothing to give
  // back.
  expect(server.requests).not.toContain('release a')
})

test('a barrel whose request failed is asked for again', async () => {
  server.isUnreachable = true
  expect(await outcomeOf(list.add(a))).toBe('Network Error')
  expect(listed()).toEqual([])
  server.isUnreachable = false
  expect(await outcomeOf(list.add(a))).toBe('done')
  expect(server.requests).toEqual(['lock a', 'lock a'])

  await vi.advanceTimersByTimeAsync(25_000)
  server.isUnreachable = true
  expect(await outcomeOf(list.add(b))).toBe('Network Error')
  server.isUnreachable = false
  expect(await outcomeOf(list.remove(b))).toBe('done')
  expect(await outcomeOf(list.add(a))).toBe('done')
  // After its failed request b is still among the lock's ids, though it never joined the list.
  // Removing it therefore sends nothing, and the add of a asks for both again.
  expect(server.requests.slice(2)).toEqual(['lock a b', 'lock a b'])
})
