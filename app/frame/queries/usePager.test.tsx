/*
 * Runs `usePager` against a pretend store of 70 numbered rows whose reads stay pending until a
 * test lets them go. `open` renders the hook with a source that notes the offset of each read and
 * parks it in `waiting`; `settle` releases what is parked there. Because the tests hold the reads
 * back, they can look at the hook while it loads, or let an answer come too late. The variables of
 * the module are shared by the tests and set anew before each one.
 */
import { act, renderHook } from '@testing-library/react'
import { Provider } from 'react-redux'
import { beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/app/core/store'
import { sendCrashReports } from '@/app/platform/crashReports'
import { asyncResult, err, ok, okAsync } from '@/domain/kernel'
import { usePager } from './usePager'

/** Farmers 1 to 70 of a village, in pages of 20. Those whose number the search does not end are left out. */
const TOTAL = 70
let offsets: number[]
let isBroken: boolean
/** Reads that wait for the store. */
let waiting: (() => void)[]

type Shown = { village?: string; search?: string; runWhen?: boolean; writes?: number }

const open = (shown: Shown = {}) =>
  renderHook(
    ({ village = 'Kade', search = '', runWhen, writes }: Shown) =>
      usePager({
        name: 'usePagedFarmers',
        runWhen,
        list: village,
        key: [search],
        writes,
        pageSize: 20,
        // The total is 70 whatever is searched for, since offsets go through the rows before the
        // search leaves some out.
        count: () => okAsync(TOTAL),
        read: ({ offset, limit }) =>
          asyncResult(async () => {
            offsets.push(offset)
            // `isBroken` is looked at after this wait, so what counts is its value when the read
            // is released, not when it was asked for.
            await new Promise<void>(resolve => waiting.push(resolve))
            if (isBroken) return err(new Error('The store is closed'))
            // The last page is short: at offset 60 it has min(20, 70 - 60) = 10 rows, 61 to 70.
            const numbers = Array.from({ length: Math.min(limit, TOTAL - offset) }, (_, index) => offset + index + 1)
            return ok(numbers.filter(number => `${number}`.endsWith(search)).map(number => `${village} ${number}`))
          }),
      }),
    { initialProps: shown, wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  )

/** Lets the store answer, also what is asked of it meanwhile. */
const settle = () =>
  act(async () => {
    // A turn releases one read at most. The hook needs some turns to take an answer and ask for
    // the next page, so the loop goes on although nothing is waiting.
    for (let turn = 0; turn < 50; turn++) {
      waiting.shift()?.()
      await Promise.resolve()
    }
  })

beforeEach(() => {
  offsets = []
  waiting = []
  isBroken = false
})

it('grows by a page at a time, and ends with the list', async () => {
  const { result } = open()
  expect(result.current).toMatchObject({ rows: [], isReady: false })
  // The first page is still being read, so this call is dropped: `offsets` has a single 0 in the
  // end.
  act(() => result.current.loadMore())
  await settle()
  expect(result.current).toMatchObject({ rows: { length: 20 }, isReady: true, isLoadingMore: false })

  // The last round asks beyond the end: the offset is 80 by then, not less than 70, so nothing is
  // read and `isLoadingMore` stays false.
  for (const length of [40, 60, 70, 70]) {
    act(() => {
      result.current.loadMore()
      // The first call marks the reading as busy before it waits for anything, so the second one
      // does not read the page twice.
      result.current.loadMore()
    })
    expect(result.current.isLoadingMore).toBe(length !== result.current.rows.length)
    await settle()
    expect(result.current.rows).toHaveLength(length)
  }
  expect(offsets).toEqual([0, 20, 40, 60])
})

it('reads on while a page brings too little', async () => {
  const { result } = open({ search: '7' })
  await settle()
  expect(result.current).toMatchObject({ rows: { length: 7 }, isReady: true })
  // The pages bring 2, 2, 2 and 1 rows that end in 7. That never makes the 20 of a page, so a
  // single load goes through to the end.
  expect(offsets).toEqual([0, 20, 40, 60])
})

it('keeps the rows during a search, but not those of another list, and takes no late answer', async () => {
  const { result, rerender } = open()
  await settle()
  rerender({ search: '1' })
  await act(async () => {})
  // Taken out of the queue, so that `settle` cannot release it before the next search has its
  // answer.
  const answerLate = waiting.shift()
  rerender({ search: '70' })
  expect(result.current).toMatchObject({ rows: { length: 20 }, isReady: true })
  await settle()
  expect(result.current.rows).toEqual(['Kade 70'])
  answerLate?.()
  await settle()
  expect(result.current.rows).toEqual(['Kade 70'])

  // The rows of the former list go only once the hook may read the new one.
  rerender({ village: 'Suhum', runWhen: false })
  expect(result.current.rows).toEqual(['Kade 70'])
  rerender({ village: 'Suhum' })
  expect(result.current).toMatchObject({ rows: [], isReady: false })
  await settle()
  expect(result.current.rows[0]).toBe('Suhum 1')
})

it('is read again after a write as far as somebody had come', async () => {
  const { result, rerender } = open()
  await settle()
  act(() => result.current.loadMore())
  await settle()
  offsets = []
  rerender({ writes: 1 })
  // This ends the reading of the first write before it has asked for a page. The new one takes
  // over how far that one was to go, 40, and reads offsets 0 and 20 at once.
  rerender({ writes: 2 })
  expect(result.current.rows).toHaveLength(40)
  await settle()
  expect(result.current.rows).toHaveLength(40)
  expect(offsets).toEqual([0, 20])
  rerender({ writes: 2, search: '1' })
  await settle()
  expect(result.current.rows).toHaveLength(7)
})

it('keeps the rows when a further page fails, and reads that page again when somebody asks', async () => {
  const report = vi.fn()
  sendCrashReports(report)
  isBroken = true
  const { result } = open()
  await settle()
  expect(result.current).toMatchObject({ rows: [], isReady: true, error: expect.any(Error) })
  const context = { context: 'usePagedFarmers', section: 'load' }
  // The lists must be equally long, so this also tells that the failure was reported just once.
  expect(report.mock.calls).toMatchObject([[{ value: result.current.error, contexts: { context } }]])

  isBroken = false
  act(() => result.current.load())
  expect(result.current).toMatchObject({ isReady: false, error: undefined })
  await settle()
  isBroken = true
  act(() => result.current.loadMore())
  await settle()
  expect(result.current).toMatchObject({
    rows: { length: 20 },
    isReady: true,
    error: expect.any(Error),
    isLoadingMore: false,
  })

  isBroken = false
  // After a failure `loadMore` does nothing. It is `load` that reads offset 20 again, where the
  // failed read had left it.
  act(() => result.current.loadMore())
  act(() => result.current.load())
  await settle()
  expect(result.current).toMatchObject({ rows: { length: 40 }, error: undefined })
  expect(offsets).toEqual([0, 0, 20, 20])
})
