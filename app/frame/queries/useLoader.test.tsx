/*
 * Tests the loader with reads that the test itself answers. Each read notes its key in `read` and
 * leaves its resolver in `answers`, and `ok` or `answer` settles the oldest one, so a load stays
 * open as long as a test needs. The synchronisation is replaced in the same way and ends when
 * `endSync` is called.
 */
import { act, renderHook } from '@testing-library/react'
import { Provider } from 'react-redux'
import { beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/app/core/store'
import { sendCrashReports } from '@/app/platform/crashReports'
import { asyncResult, err, okAsync, type Result, ResultAsync } from '@/domain/kernel'
import { type LoaderOptions, useLoader } from './useLoader'

/**
 * Each wait puts its own resolver here. The mock touches the variable only when `wait` is called,
 * by which time it is initialised, although the mock itself is hoisted above the imports.
 */
let endSync = () => {}
vi.mock('../sync', () => ({
  useSdkSync: () => ({
    wait: () => ResultAsync.fromSafePromise(new Promise<void>(resolve => (endSync = resolve))),
  }),
}))

/** What the store answers, in the order of the reads. */
let answers: ((answer: Result<string>) => void)[]
let read: string[]

const open = (options: LoaderOptions & { of: string }) =>
  renderHook(
    ({ of, ...given }: typeof options) =>
      useLoader(given, {
        name: 'useLoader',
        initial: '',
        key: [of],
        read: () => {
          read.push(of)
          return asyncResult(() => new Promise<Result<string>>(resolve => answers.push(resolve)))
        },
      }),
    { initialProps: options, wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  )
const answer = (result: Result<string>) =>
  act(async () => {
    // A read may begin some time after the render, so there may be nothing to answer yet.
    await vi.waitUntil(() => answers.length > 0)
    answers.shift()?.(result)
  })
const ok = async (text: string) => answer(await okAsync(text))

beforeEach(() => {
  answers = []
  read = []
})

it('loads by itself and at another key, one load at a time, and keeps the last good answer', async () => {
  const report = vi.fn()
  sendCrashReports(report)
  const onError = vi.fn()
  const { result, rerender } = open({ of: 'a', onError })
  await act(() => vi.waitUntil(() => read.length > 0))
  expect(result.current).toMatchObject({ loading: true, hasAnswer: false })
  rerender({ of: 'b', onError })
  await ok('barrels of a')
  // The key changed while a was loading. With a answered, b has been asked for and is still open,
  // so the hook goes on loading.
  expect([read, result.current.loading]).toEqual([['a', 'b'], true])
  await ok('barrels of b')
  expect(result.current).toMatchObject({ result: 'barrels of b', loading: false, isCurrent: true })

  rerender({ of: 'c', onError })
  const failure = new Error('The store is closed')
  await answer(err(failure))
  // The answer of b stays on show after the failure, but it isn't current, because the key is now
  // c.
  expect(result.current).toMatchObject({ error: failure, result: 'barrels of b', loading: false, isCurrent: false })
  expect(onError.mock.calls).toEqual([[failure]])
  const context = { context: 'useLoader', section: 'load' }
  expect(report.mock.calls).toMatchObject([[{ value: failure, contexts: { context } }]])

  // A load by hand repeats the read for the same key, and its success clears the error.
  act(() => result.current.load())
  await ok('barrels of c')
  expect(result.current).toMatchObject({ result: 'barrels of c', isCurrent: true })
  expect(result.current.error).toBeUndefined()
})

it('rests while it is switched off', async () => {
  const { result, rerender } = open({ of: 'a', runWhen: false })
  expect([read, result.current.loading]).toEqual([[], false])
  rerender({ of: 'a', runWhen: true })
  await ok('barrels')
  // A new key starts no read while the loader is off, and the old answer stays.
  rerender({ of: 'b', runWhen: false })
  expect([read, result.current.result]).toEqual([['a'], 'barrels'])
})

it('reads online what a synchronisation has brought', async () => {
  open({ of: 'a', isOnline: true })
  // Leaves time for a read that doesn't wait for the synchronisation to show itself.
  await act(() => new Promise(resolve => setTimeout(resolve, 5)))
  expect(read).toEqual([])
  await act(async () => endSync())
  expect(read).toEqual(['a'])
})
