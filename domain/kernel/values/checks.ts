/*
 * Turns a test on a value into a Result, so that a failed check comes back as an error and not as
 * an exception. `ensure` judges a value as it stands, by a list or a predicate; `cast` converts
 * its arguments first and judges the outcome. Both fail with InvalidArgument, unless `ensure` is
 * given another class.
 */
import { type ErrorClass, InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'

type MessageError = ErrorClass<Error, [message: string]>

/** The value itself when the predicate holds for it or the list contains it, else an error with the message. */
export function ensure<V, Allowed extends V>(value: V, allowed: readonly Allowed[], message?: string): Result<Allowed>
export function ensure<V, Allowed extends V>(
  value: V,
  allowed: readonly Allowed[],
  errorClass: MessageError,
  message?: string,
): Result<Allowed>
export function ensure<V, Narrow extends V>(
  value: V,
  holds: (value: V) => value is Narrow,
  errorClass: MessageError,
  message?: string,
): Result<Narrow>
export function ensure<V>(value: V, holds: (value: V) => boolean, message?: string): Result<V>
export function ensure<V>(value: V, holds: (value: V) => boolean, errorClass: MessageError, message?: string): Result<V>
export function ensure<V>(
  value: V,
  test: readonly V[] | ((value: V) => boolean),
  classOrMessage: MessageError | string = InvalidArgument,
  message?: string,
): Result<V> {
  // `includes` compares by identity, so an equal but separate object is not found in the list.
  const passes = typeof test === 'function' ? test(value) : test.includes(value)
  if (passes) return ok(value)
  // The third argument is a class or already the message: `ensure(5, [1, 2], 'Too big')` fails
  // with that text, `ensure(5, [1, 2])` with "Unexpected value: 5".
  const [errorClass, text] =
    typeof classOrMessage === 'string' ? [InvalidArgument, classOrMessage] : [classOrMessage, message]
  return err(new errorClass(text ?? `Unexpected value: ${value}`))
}

/** Builds a parser: it converts its input and refuses a converted value that does not hold. */
export function cast<Args extends unknown[], T>(parser: {
  convert: (...args: Args) => T
  postValidate: (value: T) => boolean
  errorMessage: string
}): (...args: Args) => Result<T> {
  const refuse = (cause?: unknown) => err(new InvalidArgument(parser.errorMessage, cause && { cause }))
  return (...args) => {
    try {
      const value = parser.convert(...args)
      // Inside the `try`, so a validator that throws is refused like a failed conversion.
      return parser.postValidate(value) ? ok(value) : refuse()
    } catch (thrown) {
      return refuse(thrown)
    }
  }
}
