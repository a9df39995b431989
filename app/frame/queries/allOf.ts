/*
 * Joins several loads into one that is loading while any of them is, has an answer and is current
 * only when all are, and shows the first error in the order given.
 */
import type { Load } from './useLoader'

type Answers<Loads extends readonly Load<unknown>[]> = {
  [Index in keyof Loads]: Loads[Index] extends Load<infer Answer> ? Answer : never
}

/** Several loads as the one that a screen is about. */
export const allOf = <Loads extends readonly Load<unknown>[]>(...loads: Loads): Load<Answers<Loads>> => ({
  loading: loads.some(({ loading }) => loading),
  error: loads.find(({ error }) => error)?.error,
  result: loads.map(({ result }) => result) as Answers<Loads>,
  hasAnswer: loads.every(({ hasAnswer }) => hasAnswer),
  isCurrent: loads.every(({ isCurrent }) => isCurrent),
  load() {
    for (const { load } of loads) load()
  },
})
