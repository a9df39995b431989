/*
 * Checks the argument forms of `ensure` and which errors the two adapters take up.
 */
import { expect, test } from 'vitest'
import { Conflict, InvalidArgument, NotFound, RuntimeError } from '../errors'
import { err, errAsync, ok } from '../result'
import { ensure } from './checks'
import { ErrorHandler, ErrorMapper } from './errorAdapters'

/**
 * A subclass, to show that an adapter for `Conflict` takes it as well.
 */
class FarmerConflict extends Conflict {}

test('ensure takes a list or a predicate, and the error class only when one is named', () => {
  const types = ['B', 'F'] as const
  const isEven = (value: number) => value % 2 === 0
  expect(ensure('B', types, 'Invalid type')).toEqual(ok('B'))
  expect(ensure('X', types, 'Invalid type')._unsafeUnwrapErr()).toEqual(new InvalidArgument('Invalid type'))
  // 0 is falsy, so this shows that the predicate decides and not the value itself.
  expect(ensure(0, isEven)).toEqual(ok(0))
  expect(ensure(1, isEven, RuntimeError, 'Odd')._unsafeUnwrapErr()).toEqual(new RuntimeError('Odd'))
})

test('the adapters touch errors of their class and its subclasses only', async () => {
  // An error of another class passes through `mapErr` unchanged.
  const rename = ErrorMapper.when(Conflict, error => new RuntimeError(error.message))
  expect(err(new FarmerConflict('taken')).mapErr(rename)._unsafeUnwrapErr()).toEqual(new RuntimeError('taken'))
  expect(err(new NotFound('gone')).mapErr(rename)._unsafeUnwrapErr()).toEqual(new NotFound('gone'))

  // The handler's return value becomes a success, so a missing thing turns into `ok(undefined)`,
  // while a conflict remains an error.
  const absentIsFree = ErrorHandler.when(NotFound, () => undefined)
  expect(await errAsync(new NotFound('gone')).orElse(absentIsFree)).toEqual(ok(undefined))
  expect(await errAsync(new Conflict('taken')).orElse(absentIsFree)).toEqual(err(new Conflict('taken')))
})
