import { useLayoutEffect, useRef, useState } from 'react'
import { type ResultAsync, sleep } from '@/domain/kernel'
import { useSentry } from '../crash-reports'
import { useSdkSync } from '../sync'

export type LoaderOptions = {
  /** Nothing is loaded while it is off. */
  runWhen?: boolean
  /** The screen works online: what a running synchronisation brings belongs to the answer. */
  isOnline?: boolean
  onError?: (error: Error) => void
}

type LoaderWork<Result> = {
  /** The name under which failures are reported. */
  name: string
  initial: Result
  /** Loads again when one of these is another value than before. */
  key: readonly unknown[]
  read: () => ResultAsync<Result>
}

const isSameKey = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((value, index) => Object.is(value, b[index]))

/**
 * What all loaders of a screen have in common: they load by themselves, one load at a time, and keep the last good answer
 * when one fails.
 */
export const useLoader = <Result>(
  { runWhen = true, isOnline = false, onError }: LoaderOptions,
  work: LoaderWork<Result>,
) => {
  const { capture } = useSentry(work.name)
  const { wait } = useSdkSync()
  const latest = useRef({ runWhen, isOnline, onError, work })
  latest.current = { runWhen, isOnline, onError, work }
  const [state, setState] = useState<{ loading: boolean; error?: Error; result: Result }>({
    loading: false,
    result: work.initial,
  })

  const [load] = useState(() => {
    let isInFlight = false

    const read = async () => {
      if (latest.current.isOnline) {
        // The guard of the same screen begins its synchronisation a moment after its children.
        await sleep(0)
        // What lies on the handset is worth showing, also when the synchronisation failed.
        await wait()
      }
      return latest.current.work.read()
    }

    const run = async () => {
      const answer = await read()
      isInFlight = false
      if (answer.isOk()) return setState(({ error }) => ({ loading: false, error, result: answer.value }))
      const { error } = answer
      capture(error, { section: latest.current.work.name })
      setState(({ result }) => ({ loading: false, error, result }))
      latest.current.onError?.(error)
    }

    return () => {
      setState(current => (current.loading ? current : { ...current, loading: true }))
      if (isInFlight || !latest.current.runWhen) return
      isInFlight = true
      void run()
    }
  })

  // Before the first painting, or an empty list would show for a moment.
  const loadedKey = useRef<readonly unknown[]>(undefined)
  useLayoutEffect(() => {
    const key = [runWhen, ...work.key]
    if (loadedKey.current && isSameKey(loadedKey.current, key)) return
    loadedKey.current = key
    if (runWhen) load()
  })

  return { ...state, load }
}
