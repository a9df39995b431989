import { asyncResult, type Result, type ResultAsync } from './result'

/** Does one job at a time, in the order in which they came. One that fails holds up none of the others. */
export class Queue {
  private last: PromiseLike<unknown> = Promise.resolve()

  run<T, E = Error>(job: () => PromiseLike<Result<T, E>>): ResultAsync<T, E> {
    const previous = this.last
    const done = asyncResult<T, E>(async () => {
      await previous
      return job()
    })
    this.last = done
    return done
  }
}
