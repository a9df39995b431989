import { useCallback, useEffect, useRef, useState } from 'react'
import { asyncResult, err, ok, type ResultAsync } from '@/domain/kernel'
import { useSentry } from '../crash-reports'
import { isSameKey } from './useLoader'
import { useSeenVersion } from './useSeenVersion'

export type Page = { offset: number; limit: number }

type PageSource<Row> = {
  pageSize: number
  /** How many rows there are, with those that `read` leaves out. */
  count: () => ResultAsync<number>
  /** The rows of one page. It may leave out some of them, or all. */
  read: (page: Page) => ResultAsync<Row[]>
}

type PagerOptions<Row> = PageSource<Row> & {
  /** The name under which failures are reported. */
  name: string
  /** Nothing is read while it is off. What was read stays. */
  runWhen?: boolean
  /** What the list is about, compared by identity. The rows of another list go at once. */
  list?: unknown
  /** When one of these changes, the list is read from its top. Its rows stay until the new ones are there. */
  key?: readonly unknown[]
  /** Grows when something of the list was written. */
  writes?: number
}

type PagerState<Row> = {
  rows: readonly Row[]
  /** The first rows were read, or could not be. */
  isReady: boolean
  /** Why that which follows the rows could not be read: all, when there are none. */
  error?: Error
  isLoadingMore: boolean
}

export type Pager<Row> = PagerState<Row> & {
  /** For a list that nears its end. It asks for nothing more after a failure: that is for somebody to decide. */
  loadMore: () => void
  /** Reads what could not be read. */
  load: () => void
}

const nothingOf = <Row>(list: unknown): PagerState<Row> & { list: unknown } => ({
  list,
  rows: [],
  isReady: false,
  isLoadingMore: false,
})

/**
 * A list that is too long to be read whole: it grows when somebody comes near its end. After a write, and when the screen's
 * guard has synchronised, it is read again as far as it had come: nobody loses their place in it.
 */
export const usePager = <Row>(options: PagerOptions<Row>): Pager<Row> => {
  const { name, runWhen = true, list, key = [], writes, ...source } = options
  const { capture } = useSentry(name)
  const seenVersion = useSeenVersion()
  const latest = useRef<Reading<Row>>(undefined)
  const [state, setState] = useState(() => nothingOf<Row>(list))
  // Not in an effect: the rows of the other list would be seen for a moment.
  if (runWhen && state.list !== list) setState(nothingOf(list))

  const readOn = useCallback(
    async (reading: Reading<Row>) => {
      const isFirst = reading.offset === 0
      reading.isBusy = true
      setState(({ rows, isReady, error, ...rest }) => ({
        ...rest,
        rows,
        // After a failure without any rows, nobody knows yet whether there are none.
        isReady: isReady && !(error && rows.length === 0),
        error: undefined,
        isLoadingMore: !isFirst,
      }))

      const chunk = await readChunk(reading)
      if (chunk.isErr()) capture(chunk.error, { section: 'load' })
      if (reading.isOver) return
      const { rows: added, ...reached } = chunk.unwrapOr({ rows: [] })
      Object.assign(reading, reached, { isBusy: false })
      setState(({ rows, ...rest }) => ({
        ...rest,
        rows: isFirst ? added : [...rows, ...added],
        isReady: true,
        error: chunk.isErr() ? chunk.error : undefined,
        isLoadingMore: false,
      }))
    },
    [capture],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for all that the source depends on
  useEffect(() => {
    if (!runWhen) return
    const before = latest.current
    const isSameList = before !== undefined && isSameKey([before.list, ...before.key], [list, ...key])
    const reading: Reading<Row> = {
      source,
      list,
      key,
      reach: isSameList ? Math.max(before.reach, before.offset) : 0,
      offset: 0,
      total: Number.POSITIVE_INFINITY,
      isBusy: false,
      isOver: false,
    }
    latest.current = reading
    void readOn(reading)
    return () => {
      reading.isOver = true
    }
  }, [runWhen, list, seenVersion, writes, ...key])

  const load = useCallback(() => {
    const reading = latest.current
    if (reading && !reading.isOver && !reading.isBusy && reading.offset < reading.total) void readOn(reading)
  }, [readOn])

  const loadMore = () => {
    if (!state.error) load()
  }
  return { ...state, loadMore, load }
}

/** One way through a list, from its top to its end. */
type Reading<Row> = {
  source: PageSource<Row>
  list: unknown
  key: readonly unknown[]
  /** How far the readings before it had come in the same list. */
  reach: number
  offset: number
  total: number
  isBusy: boolean
  isOver: boolean
}

/** Reads on until a page's worth of rows has come, or the end. No page is cut, so there may be more. */
const readChunk = <Row>(reading: Reading<Row>) =>
  asyncResult(async () => {
    const { source, reach, offset, total } = reading
    const counted = offset === 0 ? await source.count() : ok(total)
    if (counted.isErr()) return err(counted.error)
    const chunk = { rows: [] as Row[], offset, total: counted.value }
    const isEnough = () => chunk.rows.length >= source.pageSize && chunk.offset >= reach
    while (!isEnough() && chunk.offset < chunk.total && !reading.isOver) {
      const page = await source.read({ offset: chunk.offset, limit: source.pageSize })
      if (page.isErr()) return err(page.error)
      chunk.rows.push(...page.value)
      chunk.offset += source.pageSize
    }
    return ok(chunk)
  })
