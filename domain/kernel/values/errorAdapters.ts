import type { ErrorClass } from '../errors'
import { err, ok, type Result } from '../result'

/** For `mapErr`: replaces an error of the class and passes every other one on. */
export const ErrorMapper = {
  when<E extends Error, Mapped>(errorClass: ErrorClass<E>, map: (error: E) => Mapped) {
    return <Other>(error: Other): Mapped | Other => (error instanceof errorClass ? map(error) : error)
  },
}

/** For `orElse`: an error of the class becomes a success holding the function's value; every other one stays. */
export const ErrorHandler = {
  when<E extends Error, T>(errorClass: ErrorClass<E>, recover: (error: E) => T) {
    return <Other>(error: Other): Result<T, Other> => (error instanceof errorClass ? ok(recover(error)) : err(error))
  },
}
