import { type ErrorClass, InvalidArgument } from './errors'
import { asyncResult, err, type MaybeAsyncResult, ok, okAsync, type Result, type ResultAsync } from './result'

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
