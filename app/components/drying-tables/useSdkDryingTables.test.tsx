/*
 * Runs the hook's queries against registered tables, to pin the fixed order of the list and how a
 * typed number is matched.
 */
import { renderHook } from '@testing-library/react'
import { expect, it } from 'vitest'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { DryingTable, DryingTableId } from '@/domain/processing'
import { useSdkDryingTables } from './useSdkDryingTables'

it('lists tables as they stand, and finds one by its typed number', async () => {
  startClient('hub-supervisor')
  for (const [labelNumber, greenhouseNumber] of [
    ['07', 2],
    ['12', 1],
    ['08', 1],
  ] as const) {
    await DryingTable.register(DryingTableId.generate(), { labelNumber, greenhouseNumber })._unwrapOrThrow()
  }
  const { getDryingTables, findDryingTableByLabelNumber } = renderHook(useSdkDryingTables).result.current
  // The order asked for here must have no effect: the hook puts its own over it, so greenhouse 1
  // with 08 and 12 comes before greenhouse 2 with 07.
  const tables = await getDryingTables({ $orderBy: ['labelNumber DESC'] })._unwrapOrThrow()
  expect(tables.map(({ labelNumber }) => labelNumber)).toEqual(['08', '12', '07'])

  // 7 is filled up to 07, but 007 is not cut down to it. Whatever matches no table gives
  // undefined.
  const found = await Promise.all([7, '007', 9, 'x7'].map(findDryingTableByLabelNumber))
  expect(found.map(table => table?.labelNumber)).toEqual(['07', undefined, undefined, undefined])
})
