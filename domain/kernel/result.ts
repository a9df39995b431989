import { toError } from './errors'

/** What can fail for a reason outside the program answers with one of these two: a success or a failure. */
export type Result<T, E = Error> = Ok<T, E> | Err<T, E>
/** What a step may answer: at once or later. */
export type MaybeAsyncResult<T, E = Error> = Result<T, E> | ResultAsync<T, E>

// A step may answer with different results in different branches: the outcome is any of them.
type AnyResult = Result<unknown, unknown>
type AnyMaybeAsync = MaybeAsyncResult<unknown, unknown>
type ValueOf<R> = R extends MaybeAsyncResult<infer T, unknown> ? T : never
type ErrorOf<R> = R extends MaybeAsyncResult<unknown, infer E> ? E : never

/** The steps of both outcomes. A step on the value leaves a failure as it is, a step on the error a success. */
abstract class Settled<T, E> {
  abstract match<A, B = A>(onOk: (value: T) => A, onErr: (error: E) => B): A | B

  isOk(): this is Ok<T, E> {
    return this instanceof Ok
  }

  isErr(): this is Err<T, E> {
    return this instanceof Err
  }

  map<U>(change: (value: T) => U): Result<U, E> {
    return this.match<Result<U, E>>(value => ok(change(value)), err)
  }

  mapErr<F>(change: (error: E) => F): Result<T, F> {
    return this.match<Result<T, F>>(ok, error => err(change(error)))
  }

  andThen<R extends AnyResult>(step: (value: T) => R): Result<ValueOf<R>, ErrorOf<R> | E>
  andThen(step: (value: T) => AnyResult): AnyResult {
    return this.match(step, err)
  }

  orElse<R extends AnyResult>(step: (error: E) => R): Result<ValueOf<R> | T, ErrorOf<R>>
  orElse(step: (error: E) => AnyResult): AnyResult {
    return this.match(ok, step)
  }

  /** Keeps the value when the check succeeds. */
  andThrough<F>(check: (value: T) => Result<unknown, F>): Result<T, E | F> {
    return this.andThen(value => check(value).map(() => value))
  }

  /** The step starts at once. */
  asyncAndThen<R extends AnyMaybeAsync>(step: (value: T) => R): ResultAsync<ValueOf<R>, ErrorOf<R> | E>
  asyncAndThen(step: (value: T) => AnyMaybeAsync): AnyMaybeAsync {
    return asyncResult(async () => this.match(step, err))
  }

  andTee(effect: (value: T) => unknown): Result<T, E> {
    return this.map(value => {
      effect(value)
      return value
    })
  }

  orTee(effect: (error: E) => unknown): Result<T, E> {
    return this.mapErr(error => {
      effect(error)
      return error
    })
  }

  unwrapOr<D>(fallback: D): T | D {
    return this.match<T | D>(
      value => value,
      () => fallback,
    )
  }

  /** The value, or the error thrown: for loaders that want exceptions, and for tests. */
  _unwrapOrThrow(): T {
    return this.match<T>(
      value => value,
      error => {
        throw error
      },
    )
  }

  _unsafeUnwrap(): T {
    return this._unwrapOrThrow()
  }

  _unsafeUnwrapErr(): E {
    return this.match<E>(
      value => {
        throw new Error(`Expected a failure, got ${value}`)
      },
      error => error,
    )
  }
}

class Ok<T, E> extends Settled<T, E> {
  constructor(readonly value: T) {
    super()
  }

  match<A, B = A>(onOk: (value: T) => A, _onErr: (error: E) => B): A | B {
    return onOk(this.value)
  }
}

class Err<T, E> extends Settled<T, E> {
  constructor(readonly error: E) {
    super()
  }

  match<A, B = A>(_onOk: (value: T) => A, onErr: (error: E) => B): A | B {
    return onErr(this.error)
  }
}

export function ok(): Ok<void, never>
export function ok<T, E = never>(value: T): Ok<T, E>
export function ok(value?: unknown): Ok<unknown, never> {
  return new Ok(value)
}

export function err<T = never, E = unknown>(error: E): Err<T, E> {
  return new Err(error)
}

/**
 * A result that comes later; awaiting it gives the `Result`. It never rejects: what a step throws is a failure like any
 * other, so a bug inside a command reaches the user as a failed command.
 */
export class ResultAsync<T, E = Error> implements PromiseLike<Result<T, E>> {
  constructor(private readonly settled: Promise<Result<T, E>>) {}

  // biome-ignore lint/suspicious/noThenProperty: this is what lets a result be awaited
  then<A = Result<T, E>, B = never>(
    onSettled?: ((result: Result<T, E>) => A | PromiseLike<A>) | null,
    onRejected?: ((reason: unknown) => B | PromiseLike<B>) | null,
  ): Promise<A | B> {
    return this.settled.then(onSettled, onRejected)
  }

  map<U>(change: (value: T) => U | Promise<U>): ResultAsync<U, E> {
    return this.next<U, E>(async result => (result.isOk() ? ok(await change(result.value)) : err(result.error)))
  }

  mapErr<F>(change: (error: E) => F | Promise<F>): ResultAsync<T, F> {
    return this.next<T, F>(async result => (result.isOk() ? ok(result.value) : err(await change(result.error))))
  }

  andThen<R extends AnyMaybeAsync>(step: (value: T) => R): ResultAsync<ValueOf<R>, ErrorOf<R> | E>
  andThen(step: (value: T) => AnyMaybeAsync): AnyMaybeAsync {
    return this.next(async result => result.match(step, err))
  }

  orElse<R extends AnyMaybeAsync>(step: (error: E) => R): ResultAsync<ValueOf<R> | T, ErrorOf<R>>
  orElse(step: (error: E) => AnyMaybeAsync): AnyMaybeAsync {
    return this.next(async result => result.match(ok, step))
  }

  /** Keeps the value when the check succeeds. */
  andThrough<F>(check: (value: T) => MaybeAsyncResult<unknown, F>): ResultAsync<T, E | F> {
    return this.next<T, E | F>(async result =>
      result.isOk() ? (await check(result.value)).map(() => result.value) : result,
    )
  }

  andTee(effect: (value: T) => unknown): ResultAsync<T, E> {
    return this.next(async result => {
      if (result.isOk()) await effect(result.value)
      return result
    })
  }

  orTee(effect: (error: E) => unknown): ResultAsync<T, E> {
    return this.next(async result => {
      if (result.isErr()) await effect(result.error)
      return result
    })
  }

  /** Runs the effect once the result has settled, on either outcome. */
  andFinally(effect: () => unknown): ResultAsync<T, E> {
    return this.next(async result => {
      effect()
      return result
    })
  }

  match<A, B = A>(onOk: (value: T) => A, onErr: (error: E) => B): Promise<A | B> {
    return this.settled.then(result => result.match(onOk, onErr))
  }

  unwrapOr<D>(fallback: D): Promise<T | D> {
    return this.settled.then(result => result.unwrapOr(fallback))
  }

  _unwrapOrThrow(): Promise<T> {
    return this.settled.then(result => result._unwrapOrThrow())
  }

  private next<U, F>(step: (result: Result<T, E>) => Promise<Result<U, F>>): ResultAsync<U, F> {
    return asyncResult(async () => step(await this.settled))
  }

  /** The values of all, or the first failure in the order of the list; waits for every one before it answers. */
  static combine<T, E>(results: readonly MaybeAsyncResult<T, E>[]): ResultAsync<T[], E> {
    return asyncResult(async () => combineList(await Promise.all(results)))
  }

  static combineWithAllErrors<T, E>(results: readonly MaybeAsyncResult<T, E>[]): ResultAsync<T[], E[]> {
    return asyncResult(async () => combineWithAllErrors(await Promise.all(results)))
  }

  static fromPromise = fromPromise

  static fromSafePromise<T>(promise: PromiseLike<T>): ResultAsync<T, never> {
    return asyncResult(async () => ok(await promise))
  }
}

export function okAsync(): ResultAsync<void, never>
export function okAsync<T, E = never>(value: T): ResultAsync<T, E>
export function okAsync(value?: unknown): ResultAsync<unknown, never> {
  return new ResultAsync(Promise.resolve(ok(value)))
}

export function errAsync<T = never, E = unknown>(error: E): ResultAsync<T, E> {
  return new ResultAsync(Promise.resolve(err(error)))
}

/** Lets a step be written with `await` and early returns: the function's result, later. */
export function asyncResult<T, E = Error>(step: () => Promise<Result<T, E>>): ResultAsync<T, E> {
  const settled = async (): Promise<Result<T, E>> => {
    try {
      return await step()
    } catch (thrown) {
      return err(toError(thrown) as E)
    }
  }
  return new ResultAsync(settled())
}

export function fromPromise<T>(promise: PromiseLike<T>): ResultAsync<T>
export function fromPromise<T, E>(promise: PromiseLike<T>, toFailure: (reason: unknown) => E): ResultAsync<T, E>
export function fromPromise(promise: PromiseLike<unknown>, toFailure: (reason: unknown) => unknown = toError) {
  return asyncResult(() => Promise.resolve(promise).then(ok, reason => err(toFailure(reason))))
}

/** The same function with what it throws turned into a failure. */
export function fromThrowable<Args extends unknown[], T, E = Error>(
  fn: (...args: Args) => T,
  toFailure: (thrown: unknown) => E = toError as (thrown: unknown) => E,
): (...args: Args) => Result<T, E> {
  return (...args) => {
    try {
      return ok(fn(...args))
    } catch (thrown) {
      return err(toFailure(thrown))
    }
  }
}

function combineList<T, E>(results: readonly Result<T, E>[]): Result<T[], E> {
  const values: T[] = []
  for (const result of results) {
    if (result.isErr()) return err(result.error)
    values.push(result.value)
  }
  return ok(values)
}

function combineWithAllErrors<T, E>(results: readonly Result<T, E>[]): Result<T[], E[]> {
  const errors = results.flatMap(result => (result.isErr() ? [result.error] : []))
  return errors.length > 0 ? err(errors) : combineList(results).mapErr(error => [error])
}

export const Result = { combine: combineList, combineWithAllErrors, fromThrowable }

type ValuesOf<Rs extends readonly unknown[]> = { -readonly [I in keyof Rs]: ValueOf<Rs[I]> }

/** The values of all results, or the first failure in the order of the arguments. */
export function combine<const Rs extends readonly Result<unknown>[]>(...results: Rs): Result<ValuesOf<Rs>> {
  return combineList(results) as Result<ValuesOf<Rs>>
}

/** As `combine`, for steps that are already running. */
export function combineAsync<const Rs extends readonly MaybeAsyncResult<unknown>[]>(
  ...results: Rs
): ResultAsync<ValuesOf<Rs>> {
  return ResultAsync.combine(results) as ResultAsync<ValuesOf<Rs>>
}
