/*
 * Pins down how results, guards and error conversion behave: which failure wins when several
 * results are combined, what becomes of an exception inside a step, and which values count as
 * absent. Outcomes are read through `_unwrapOrThrow` and `_unsafeUnwrapErr`, which throw on the
 * opposite outcome, so a wrong one fails its test even without a further check.
 */
import { describe, expect, test } from 'vitest'
import { AccessDenied, Conflict, DomainError, InvalidArgument, NotFound, toError } from './errors'
import { ensureThat, ifDefined } from './guards'
import {
  asyncResult,
  combine,
  combineAsync,
  err,
  errAsync,
  fromPromise,
  fromThrowable,
  ok,
  okAsync,
  ResultAsync,
} from './result'

/**
 * Its constructor takes other arguments than the message and details of its base, so `ensureThat`
 * has to pass on exactly the list it was given.
 */
class StatusMismatch extends DomainError {
  constructor(id: string, status: string) {
    super(`Barrel ${id} is ${status}`, { id })
  }
}
/**
 * `setTimeout` hands its third argument to `resolve`, so the promise gives `value`.
 */
const later = <T>(value: T, milliseconds: number) => new Promise<T>(resolve => setTimeout(resolve, milliseconds, value))

describe('ensureThat', () => {
  test.each([0, false, '', null, undefined])('refuses %o', value => {
    expect(ensureThat(value).isErr()).toBe(true)
  })

  test('succeeds with the value, and builds the error only from what it is given', () => {
    const barrel = { id: '7' }
    expect(ensureThat(barrel, NotFound)._unwrapOrThrow()).toBe(barrel)

    const mismatch = ensureThat(false, StatusMismatch, ['7', 'filled'])._unsafeUnwrapErr()
    expect(mismatch).toMatchObject({ message: 'Barrel 7 is filled', opts: { id: '7' } })
    expect(ensureThat(false, AccessDenied)._unsafeUnwrapErr()).toEqual(new AccessDenied())
    // An arrow function has no prototype, so `ensureThat` calls it instead of constructing it.
    expect(ensureThat(false, () => new Conflict('Taken'))._unsafeUnwrapErr()).toEqual(new Conflict('Taken'))
  })
})

describe('combining', () => {
  test('reports the first failure in the order of the arguments, not of time', async () => {
    // `slow` fails after about 5 ms and the conflict at once, yet `slow` is reported because it
    // stands earlier in the list. `last` needs about 10 ms, so finding it in `settled` shows that
    // the answer waited even for a step behind the failures.
    const slow = fromPromise(later(0, 5)).andThen(() => err(new NotFound('slow')))
    const settled: string[] = []
    const last = okAsync('last').map(async value => settled.push(await later(value, 10)))

    const failure = await combineAsync(ok(1), slow, errAsync(new Conflict('fast')), last)
    expect(failure._unsafeUnwrapErr()).toEqual(new NotFound('slow'))
    expect(settled, 'every step is awaited').toEqual(['last'])

    expect(combine(ok(1), err(new NotFound('second')), err(new Conflict('third')))._unsafeUnwrapErr().message).toBe(
      'second',
    )
    expect(combine(ok(1), ok('two'))._unwrapOrThrow()).toEqual([1, 'two'])
  })

  test('lists can gather every error', async () => {
    const errors = [new NotFound('a'), new Conflict('b')]
    // The success between the two errors is dropped, and the errors keep the order of the list.
    const all = await ResultAsync.combineWithAllErrors([errAsync(errors[0]), ok(1), err(errors[1])])
    expect(all._unsafeUnwrapErr()).toEqual(errors)
  })
})

describe('a step that throws', () => {
  // One shared instance, so that `toBe` can show that the very error thrown comes out, not a
  // wrapped one.
  const bug = new TypeError('bug')
  const throwBug = () => {
    throw bug
  }

  // The outcomes are already running when the table is built, before their tests await them; that
  // works because a `ResultAsync` never rejects. Steps on the error start from `errAsync`, since a
  // success would skip them.
  test.each([
    ['map', okAsync(1).map(throwBug)],
    ['mapErr', errAsync(1).mapErr(throwBug)],
    ['andThen', okAsync(1).andThen(throwBug)],
    ['orElse', errAsync(1).orElse(throwBug)],
    ['andThrough', okAsync(1).andThrough(throwBug)],
    ['andTee', okAsync(1).andTee(throwBug)],
    ['orTee', errAsync(1).orTee(throwBug)],
    ['andFinally', okAsync(1).andFinally(throwBug)],
    ['asyncAndThen', ok(1).asyncAndThen(throwBug)],
    ['asyncResult', asyncResult(throwBug)],
    ['fromPromise', fromPromise(Promise.reject(bug))],
  ])('%s fails instead of rejecting', async (_, outcome) => {
    expect((await outcome)._unsafeUnwrapErr()).toBe(bug)
  })

  test('a function wrapped once answers with a failure', () => {
    // `JSON.parse` throws a `SyntaxError`, which `toError` wraps because it is no
    // `InvalidArgument`.
    const parse = fromThrowable(JSON.parse, thrown => toError(thrown, InvalidArgument))
    expect(parse('{"a":1}')._unwrapOrThrow()).toEqual({ a: 1 })
    expect(parse('{')._unsafeUnwrapErr()).toBeInstanceOf(InvalidArgument)
  })
})

test('andThrough keeps the value unless the check fails; andFinally runs on both outcomes', async () => {
  let finished = 0
  const passed = await okAsync('value')
    .andThrough(() => okAsync('ignored'))
    .andFinally(() => finished++)
  const refused = await okAsync('value')
    .andThrough(() => err(new NotFound('gone')))
    .andFinally(() => finished++)

  expect(passed._unwrapOrThrow()).toBe('value')
  // `errAsync` makes the error an async result again, whose `_unwrapOrThrow` rejects instead of
  // throwing at once.
  await expect(errAsync(refused._unsafeUnwrapErr())._unwrapOrThrow()).rejects.toThrow('gone')
  expect(finished).toBe(2)
})

test('ifDefined leaves an absent value alone', () => {
  const refuse = () => err(new Conflict('called'))
  expect(ifDefined(undefined, refuse)).toEqual(ok(undefined))
  // 0 is a present value here, unlike in `ensureThat`: only null and undefined skip the step.
  expect(ifDefined(0, refuse)._unsafeUnwrapErr().message).toBe('called')
})

test('toError keeps errors of the class and carries the rest as its cause', () => {
  const invalid = new InvalidArgument('bad')
  const thrown = new TypeError('Invalid UUID')
  expect(toError(thrown)).toBe(thrown)
  expect(toError(invalid, InvalidArgument)).toBe(invalid)
  // The same `TypeError` that passed unchanged as an `Error` is wrapped here, because it is no
  // `InvalidArgument`. A thrown text has no message of its own and becomes the message itself.
  expect(toError(thrown, InvalidArgument)).toMatchObject({ message: 'Invalid UUID', cause: thrown })
  expect(toError('text', InvalidArgument)).toMatchObject({ message: 'text', cause: 'text' })
})
