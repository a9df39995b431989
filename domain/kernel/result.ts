import {
  Err,
  err,
  errAsync,
  type Result as LibraryResult,
  ResultAsync as LibraryResultAsync,
  Ok,
  ok,
  okAsync,
} from 'neverthrow'
import { type ErrorClass, InvalidArgument, toError } from './errors'

// Everything that can fail for a reason outside the program answers with one of these two. The library behind them is
// known to this file alone; what it lacks is added here.
declare module 'neverthrow' {
  interface Ok<T, E> {
    _unwrapOrThrow(): T
    andFinally(effect: () => unknown): Result<T, E>
  }
  interface Err<T, E> {
    _unwrapOrThrow(): T
    andFinally(effect: () => unknown): Result<T, E>
  }
  interface ResultAsync<T, E> {
    /** A promise of the value that rejects with the error itself: for loaders that want exceptions. */
    _unwrapOrThrow(): Promise<T>
    /** Runs the effect once the result has settled, on either outcome, and passes the result on. */
    andFinally(effect: () => unknown): ResultAsync<T, E>
    // The library's own signature refuses the `null` callbacks that a promise allows.
    then<A = Result<T, E>, B = never>(
      onSettled?: ((result: Result<T, E>) => A | PromiseLike<A>) | null,
      onRejected?: ((reason: unknown) => B | PromiseLike<B>) | null,
    ): PromiseLike<A | B>
  }
}

export type Result<T, E = Error> = LibraryResult<T, E>
export type ResultAsync<T, E = Error> = LibraryResultAsync<T, E>
/** What a step may answer: at once or later. */
export type MaybeAsyncResult<T, E = Error> = Result<T, E> | ResultAsync<T, E>

export { err, errAsync, ok, okAsync }

Ok.prototype._unwrapOrThrow = function () {
  return this.value
}
Err.prototype._unwrapOrThrow = function () {
  throw this.error
}
Ok.prototype.andFinally = Err.prototype.andFinally = function (effect) {
  effect()
  return this
}
LibraryResultAsync.prototype._unwrapOrThrow = async function () {
  return (await this)._unwrapOrThrow()
}
LibraryResultAsync.prototype.andFinally = function (effect) {
  return asyncResult(async () => {
    try {
      return await this
    } finally {
      effect()
    }
  })
}

// The library's own steps let what is thrown inside them reject the promise behind the result, so whoever waits for it
// would have to handle errors twice. These answer with a failure instead.
type Outcome = LibraryResultAsync<unknown, unknown>
type Settled = LibraryResult<unknown, unknown>
type Step = (input: unknown) => Settled | Outcome
type Change = (input: unknown) => unknown

Object.assign(LibraryResultAsync.prototype, {
  map(this: Outcome, change: Change) {
    return onceSettled(this, async result => (result.isErr() ? result : ok(await change(result.value))))
  },
  mapErr(this: Outcome, change: Change) {
    return onceSettled(this, async result => (result.isOk() ? result : err(await change(result.error))))
  },
  andThen(this: Outcome, step: Step) {
    return onceSettled(this, async result => (result.isErr() ? result : step(result.value)))
  },
  orElse(this: Outcome, step: Step) {
    return onceSettled(this, async result => (result.isOk() ? result : step(result.error)))
  },
  andThrough(this: Outcome, check: Step) {
    return onceSettled(this, async result => {
      const checked = result.isErr() ? result : await check(result.value)
      return checked.isErr() ? checked : result
    })
  },
})

function onceSettled(outcome: Outcome, next: (result: Settled) => Promise<Settled>): Outcome {
  return asyncResult(async () => next(await outcome))
}

type OkOf<R> =
  R extends LibraryResult<infer T, unknown> ? T : R extends LibraryResultAsync<infer T, unknown> ? T : never
type OksOf<Rs extends readonly unknown[]> = { -readonly [I in keyof Rs]: OkOf<Rs[I]> }

/** The values of all results, or the first failure in the order of the arguments. */
export function combine<const Rs extends readonly Result<unknown>[]>(...results: Rs): Result<OksOf<Rs>> {
  return combineList(results) as Result<OksOf<Rs>>
}

/** As `combine`, for steps that are already running: waits for every one before it answers. */
export function combineAsync<const Rs extends readonly MaybeAsyncResult<unknown>[]>(
  ...results: Rs
): ResultAsync<OksOf<Rs>> {
  const settled = Promise.all(results).then(combineList)
  return new LibraryResultAsync(settled as Promise<Result<OksOf<Rs>>>)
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
  return errors.length > 0 ? err(errors) : (combineList(results) as Result<T[], never>)
}

export const Result = { combine: combineList, combineWithAllErrors, fromThrowable }

export const ResultAsync = {
  combine: <T, E>(results: readonly MaybeAsyncResult<T, E>[]): ResultAsync<T[], E> =>
    new LibraryResultAsync(Promise.all(results).then(combineList)),
  combineWithAllErrors: <T, E>(results: readonly MaybeAsyncResult<T, E>[]): ResultAsync<T[], E[]> =>
    new LibraryResultAsync(Promise.all(results).then(combineWithAllErrors)),
  fromPromise,
  fromSafePromise: <T>(promise: PromiseLike<T>): ResultAsync<T, never> => LibraryResultAsync.fromSafePromise(promise),
}

/**
 * Lets a step be written with `await` and early returns: the function's result, later. What it throws becomes its
 * failure, so a bug inside a command reaches the user as a failed command and not as a silent rejection.
 */
export function asyncResult<T, E = Error>(step: () => Promise<Result<T, E>>): ResultAsync<T, E> {
  const settled = async (): Promise<Result<T, E>> => {
    try {
      return await step()
    } catch (thrown) {
      return err(toError(thrown) as E)
    }
  }
  return new LibraryResultAsync(settled())
}

export function fromPromise<T>(promise: PromiseLike<T>): ResultAsync<T>
export function fromPromise<T, E>(promise: PromiseLike<T>, toFailure: (reason: unknown) => E): ResultAsync<T, E>
export function fromPromise<T>(promise: PromiseLike<T>, toFailure: (reason: unknown) => unknown = toError) {
  return LibraryResultAsync.fromPromise(promise, toFailure)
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

/** Runs the step on a value that is there; an absent value is a success without value. */
export function ifDefined<V, T, E = Error>(
  value: V | null | undefined,
  step: (value: V) => Result<T, E>,
): Result<T | undefined, E> {
  return value === undefined || value === null ? ok(undefined) : step(value)
}

export function ifDefinedAsync<V, T>(
  value: V | null | undefined,
  step: (value: V) => MaybeAsyncResult<T>,
): ResultAsync<T | undefined> {
  if (value === undefined || value === null) return okAsync(undefined)
  return asyncResult(async () => step(value))
}

type Falsy = false | 0 | '' | null | undefined

/** The standard guard: the value itself when there is one, else the error. 0 and an empty text count as none. */
export function ensureThat<V>(value: V): Result<Exclude<V, Falsy>>
export function ensureThat<V, Args extends unknown[]>(
  value: V,
  errorClass: ErrorClass<Error, Args>,
  args?: NoInfer<Args>,
): Result<Exclude<V, Falsy>>
export function ensureThat<V>(value: V, makeError: () => Error): Result<Exclude<V, Falsy>>
export function ensureThat<V>(
  value: V,
  failure: ErrorClass | (() => Error) = () => new InvalidArgument('Condition is not met'),
  args: unknown[] = [],
): Result<Exclude<V, Falsy>> {
  if (value) return ok(value as Exclude<V, Falsy>)
  return err(isErrorClass(failure) ? new failure(...args) : failure())
}

function isErrorClass(failure: ErrorClass | (() => Error)): failure is ErrorClass {
  return failure === Error || failure.prototype instanceof Error
}
