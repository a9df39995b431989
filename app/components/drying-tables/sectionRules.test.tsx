/*
 * Checks the selection and shrink rules against real DryingTable entities kept in memory. The
 * helper registers a table and fills it section by section, and the cases then compare its label,
 * whether it can be selected, and the sizes left to shrink to.
 */
import { beforeEach, expect, it } from 'vitest'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import {
  DryingTable,
  DryingTableId,
  type DryingTableSectionSizeType,
  registerDryingTablePackage,
} from '@/domain/processing'
import { useDryingTablesListCopy } from './DryingTablesList'
import { dryingTableShrinkSizeTypes, isDryingTableSelectable } from './sectionRules'

beforeEach(() => {
  startInMemory(contexts['hub-supervisor'])
  registerDryingTablePackage()
})

/**
 * Shared by the tests, so that a section can be looked up by the position at which its size was
 * given. Four ids mean that a table here can take four sections at most.
 */
const batchIds = Array.from({ length: 4 }, () => DryingTableId.generate()) as [string, string, string, string]

const tableWith = async (sizes: readonly DryingTableSectionSizeType[], isAvailable = true) => {
  const payload = { labelNumber: '07', greenhouseNumber: 3, isAvailable }
  const [table] = await DryingTable.register(DryingTableId.generate(), payload)._unwrapOrThrow()
  // One after the other, as each section must fit into what the earlier ones left. A refused
  // section throws here, before anything is compared.
  for (const [index, sectionSizeType] of sizes.entries()) {
    await table.fillWith({ batchId: batchIds[index] as string, sectionSizeType })._unwrapOrThrow()
  }
  return table
}

it.each<[sizes: DryingTableSectionSizeType[], isAvailable: boolean, label: string, isSelectable: boolean]>([
  [[], true, 'Available', true],
  [['1/2'], true, '1/2 available', true],
  [['1/2', '3/8'], true, '1/8 available', true],
  [['2/3', '1/4'], true, 'Busy', false],
  [['Full'], true, 'Busy', false],
  // All of it is free, but nothing may go there.
  [[], false, 'Unavailable', false],
])('a table with %o on it, in service: %s, reads "%s"', async (sizes, isAvailable, label, isSelectable) => {
  const table = await tableWith(sizes, isAvailable)
  const { tableStatusLabel } = useDryingTablesListCopy()
  // The label gets the free sizes as well as the table. 2/3 and 1/4 leave 1/12, less than the
  // smallest section of 1/8, so that table reads "Busy" though it isn't full.
  expect(tableStatusLabel(table, table.getAvailableSizeTypes())).toBe(label)
  expect(isDryingTableSelectable(table)).toBe(isSelectable)
})

it('lets a section only become smaller, down to an eighth', async () => {
  const table = await tableWith(['1/2', '1/8'])
  // Only two sections were placed, so the third id belongs to no section and must give an empty
  // list, not an error.
  const [half, eighth, none] = batchIds
  expect(dryingTableShrinkSizeTypes(table, half)).toEqual(['1/8', '1/6', '1/4', '1/3', '3/8'])
  expect(dryingTableShrinkSizeTypes(table, eighth)).toEqual([])
  expect(dryingTableShrinkSizeTypes(table, none)).toEqual([])
})
