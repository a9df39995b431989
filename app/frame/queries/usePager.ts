import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react'
import { asyncResult, err, ok, type ResultAsync } from '@/domain/kernel'
import { useSentry } from '../crash-reports'
import { useScreenScope } from '../guard/ScreenScope'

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
 * A list that is too long to be read whole: it grows when somebody comes near its end. It is read from its top again when
 * the screen's guard has synchronised.
 */
export const usePager = <Row>({ name, runWhen = true, list, key = [], ...source }: PagerOptions<Row>): Pager<Row> => {
  const { capture } = useSentry(name)
  const { version } = useScreenScope()
  const seenVersion = useSyncExternalStore(version.subscribe, version.get, version.get)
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

      const chunk = await readChunk(reading, () => latest.current === reading)
      if (chunk.isErr()) capture(chunk.error, { section: name })
      if (latest.current !== reading) return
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
    [capture, name],
  )

  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for all that the source depends on
  useEffect(() => {
    if (!runWhen) return
    latest.current = { source, offset: 0, total: Number.POSITIVE_INFINITY, isBusy: false }
    void readOn(latest.current)
    return () => {
      latest.current = undefined
    }
  }, [runWhen, list, seenVersion, ...key])

  const load = useCallback(() => {
    const reading = latest.current
    if (reading && !reading.isBusy && reading.offset < reading.total) void readOn(reading)
  }, [readOn])

  const loadMore = () => {
    if (!state.error) load()
  }
  return { ...state, loadMore, load }
}

/** One way through a list, from its top to its end. */
type Reading<Row> = { source: PageSource<Row>; offset: number; total: number; isBusy: boolean }

/** Reads on until a page's worth of rows has come, or the end. No page is cut, so there may be more. */
const readChunk = <Row>({ source, offset, total }: Reading<Row>, isWanted: () => boolean) =>
  asyncResult(async () => {
    const counted = offset === 0 ? await source.count() : ok(total)
    if (counted.isErr()) return err(counted.error)
    const chunk = { rows: [] as Row[], offset, total: counted.value }
    while (chunk.rows.length < source.pageSize && chunk.offset < chunk.total && isWanted()) {
      const page = await source.read({ offset: chunk.offset, limit: source.pageSize })
      if (page.isErr()) return err(page.error)
      chunk.rows.push(...page.value)
      chunk.offset += source.pageSize
    }
    return ok(chunk)
  })
