import { asyncResult, type ResultAsync } from '@/domain'

/** Does one job at a time, in the order in which they came. */
export class Queue {
  private last: PromiseLike<unknown> = Promise.resolve()

  run<T, E>(job: () => ResultAsync<T, E>): ResultAsync<T, E> {
    const previous = this.last
    const done = asyncResult<T, E>(async () => {
      await previous
      return job()
    })
    this.last = done
    return done
  }
}
