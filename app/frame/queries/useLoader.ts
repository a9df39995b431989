import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import { useSentry } from '@/app/frame/crash-reports'
import { useIsPartShown } from '@/app/frame/guard/ScreenPart'
import { useScreenScope } from '@/app/frame/guard/ScreenScope'
import { useSdkSync } from '@/app/frame/sync'
import type { Result, ResultAsync } from '@/domain/kernel'

export type LoaderOptions = {
  /** Nothing is loaded while it is off. */
  runWhen?: boolean
  /** What a running synchronisation brings belongs to the answer, also when the screen's own guard did not start it. */
  isOnline?: boolean
  onError?: (error: Error) => void
}

type LoaderWork<Answer> = {
  /** The name under which failures are reported. */
  name: string
  initial: Answer
  /** Loads again when one of these is another value than before. */
  key: readonly unknown[]
  read: () => ResultAsync<Answer>
}

/** How a loader stands. A screen's frame shows it: loading, failed with a way to load again, or what was found. */
export type Load<Answer> = {
  loading: boolean
  /** Why the last load failed, if it did. */
  error?: Error
  /** The last good answer. */
  result: Answer
  /** Whether there was one at all. */
  hasAnswer: boolean
  /** Whether it is the answer to the present key, and not to an earlier one. */
  isCurrent: boolean
  load: () => void
}

type LoaderState<Answer> = Pick<Load<Answer>, 'loading' | 'error' | 'result'> & { answeredKey?: readonly unknown[] }

export const isSameKey = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((value, index) => Object.is(value, b[index]))

/**
 * What all loaders have in common. They load by themselves, again when the key changes or the screen's guard has
 * synchronised, one load at a time, and keep the last good answer when one fails.
 */
export const useLoader = <Answer>(
  { runWhen = true, isOnline = false, onError }: LoaderOptions,
  work: LoaderWork<Answer>,
): Load<Answer> => {
  const { capture } = useSentry(work.name)
  const { wait } = useSdkSync()
  const { version, synchronisations } = useScreenScope()
  const seenVersion = useSyncExternalStore(version.subscribe, version.get, version.get)
  const isShown = useIsPartShown()
  const latest = useRef({ runWhen, isOnline, onError, work })
  latest.current = { runWhen, isOnline, onError, work }
  const [state, setState] = useState<LoaderState<Answer>>({ loading: false, result: work.initial })

  /** What the latest read was asked for, or is about to be. */
  const asked = useRef<readonly unknown[]>(undefined)
  const [load] = useState(() => {
    let isRunning = false
    let isOutdated = false

    const read = async (): Promise<[Result<Answer>, key: readonly unknown[]]> => {
      // The guard of the same screen begins its synchronisation in the same drawing.
      await Promise.resolve()
      // What lies on the handset is worth showing, also when the synchronisation failed.
      await synchronisations.settled()
      if (latest.current.isOnline) await wait()
      isOutdated = false
      const { key, read: readStore } = latest.current.work
      asked.current = [latest.current.runWhen, version.get(), ...key]
      return [await readStore(), key]
    }

    const run = async () => {
      let [answer, answeredKey] = await read()
      while (isOutdated && latest.current.runWhen) [answer, answeredKey] = await read()
      isRunning = false
      if (answer.isOk()) return setState({ loading: false, result: answer.value, answeredKey })
      const { error } = answer
      capture(error, { section: 'load' })
      setState(current => ({ ...current, loading: false, error }))
      latest.current.onError?.(error)
    }

    return () => {
      if (!latest.current.runWhen) return
      isOutdated = true
      if (isRunning) return
      isRunning = true
      setState(current => ({ ...current, loading: true }))
      void run()
    }
  })

  // Before the first painting, or an empty list would show for a moment.
  useLayoutEffect(() => {
    const wanted = [runWhen, seenVersion, ...work.key]
    // Nobody sees a hidden part of the screen: it keeps the store free for the others, and catches up when it is shown.
    if (!isShown || (asked.current && isSameKey(asked.current, wanted))) return
    asked.current = wanted
    load()
  })

  const { answeredKey, ...shown } = state
  const hasAnswer = answeredKey !== undefined
  return { ...shown, hasAnswer, isCurrent: hasAnswer && isSameKey(answeredKey, work.key), load }
}
