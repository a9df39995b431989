import { ResultAsync } from '../result'

/** Fulfilled after the time has passed. After `abort()` it never is. */
export function sleep(milliseconds: number): Promise<void> & { abort(): void } {
  let timer: ReturnType<typeof setTimeout>
  const slept = new Promise<void>(resolve => {
    timer = setTimeout(resolve, milliseconds)
  })
  return Object.assign(slept, { abort: () => clearTimeout(timer) })
}

export function sleepResult(milliseconds: number): ResultAsync<void, never> {
  return ResultAsync.fromSafePromise(sleep(milliseconds))
}
