/** The base of every error that the system itself raises: a message for people and details for crash reports. */
class TaproError<Details = unknown> extends Error {
  readonly opts?: Details

  constructor(message?: string, details?: Details) {
    super(message)
    this.name = new.target.name
    this.opts = details
    const cause = (details as { cause?: unknown } | undefined)?.cause
    if (cause !== undefined) this.cause = cause
  }
}

/** A broken business rule. */
export class DomainError<Details = unknown> extends TaproError<Details> {}

/** A failure of the system itself: a missing configuration, a storage failure, a running synchronisation. */
export class RuntimeError<Details = unknown> extends TaproError<Details> {}

export class InvalidArgument<Details = unknown> extends TaproError<Details> {}

export class NotFound<Details = unknown> extends TaproError<Details> {}

/** Something unique is already taken. */
export class Conflict<Details = unknown> extends TaproError<Details> {}

export class AccessDenied<Details = unknown> extends TaproError<Details> {}

/** A value that its schema refused; `opts.errors` is the schema library's own failure. */
export class ValidationFailed extends TaproError<{ errors: unknown }> {}

export class OutOfRange extends TaproError<{ value: number; min: number; max: number; label: string }> {
  constructor(
    readonly value: number,
    readonly min: number,
    readonly max: number,
    label: string,
  ) {
    super(`${label} must be between ${min} and ${max}, got ${value}`, { value, min, max, label })
  }
}

/** A uniqueness clash that names the entity which already exists. */
export class EntityConflict extends Conflict<{ entityType: string; entityId: string }> {
  constructor(
    readonly entityType: string,
    readonly entityId: string,
    message: string,
  ) {
    super(message, { entityType, entityId })
  }
}

// biome-ignore lint/suspicious/noExplicitAny: error classes differ in their constructors, and only the caller knows which one it names
export type ErrorClass<E extends Error = Error, Args extends any[] = any[]> = new (...args: Args) => E

/** Turns whatever was thrown into an error of the given class; an error of that class passes unchanged. */
export function toError(thrown: unknown): Error
export function toError<E extends Error>(thrown: unknown, errorClass: ErrorClass<E>): E
export function toError(thrown: unknown, errorClass: ErrorClass = Error): Error {
  if (thrown instanceof errorClass) return thrown
  const error = new errorClass(thrown instanceof Error ? thrown.message : String(thrown))
  error.cause ??= thrown
  return error
}
