/*
 * Tests how a drying table shares its space among batches, and how it goes in and out of service.
 * Before each test an in-memory setup starts with a supervisor signed in. The tests fill tables
 * through tableWith, which gives the sections to the batches in a fixed order, and then read the
 * status, the free size and the sections. Fractions are compared as doubles, so some expected
 * values depend on rounding.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { EntityId } from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import { messageOf } from '@/domain/registry/testing'
import {
  DryingTable,
  DryingTableId,
  type DryingTableSectionSizeType,
  DryingTableSectionSizeTypes,
  registerDryingTablePackage,
} from '.'

beforeEach(() => {
  startInMemory(contexts['hub-supervisor'])
  registerDryingTablePackage()
})

/**
 * Eight ids are enough for eight sections of 1/8; the ninth stays unused, for a batch that is on
 * no table.
 */
const batches = Array.from({ length: 9 }, () => EntityId().generate())
const [batch, other] = batches as [string, string]

async function register(isAvailable = true) {
  const payload = { labelNumber: '07', greenhouseNumber: 3, isAvailable }
  const [table] = await DryingTable.register(DryingTableId.generate(), payload)._unwrapOrThrow()
  return table
}

/** One section for each size, each of another batch. */
async function tableWith(...sizes: DryingTableSectionSizeType[]) {
  const table = await register()
  // The fills run one after another, because each has to see what the earlier ones left free. The
  // first size goes to `batch` and the second to `other`, which later tests rely on.
  for (const [index, sectionSizeType] of sizes.entries()) {
    await table.fillWith({ batchId: batches[index] as string, sectionSizeType })._unwrapOrThrow()
  }
  return table
}

describe('what is free', () => {
  // Reading a row: 7/8 taken leaves 1/8, so the table is partially available and 1/8 is the
  // largest size offered. An undefined last column means that no size fits.
  it.each<[DryingTableSectionSizeType[], string, DryingTableSectionSizeType | undefined]>([
    [[], 'available', 'Full'],
    [['Full'], 'busy', undefined],
    [['7/8'], 'partially-available', '1/8'],
    // The last bits of the doubles decide: a sixth is free, and a sixth does not fit.
    [['5/6'], 'partially-available', '1/8'],
    [['2/3', '1/6'], 'partially-available', '1/6'],
    // A twelfth and less is of no use to anybody.
    [['2/3', '1/4'], 'busy', undefined],
    [['5/6', '1/8'], 'busy', undefined],
    [['1/3', '1/3', '1/3'], 'busy', undefined],
    [Array(8).fill('1/8'), 'busy', undefined],
    [['1/2'], 'partially-available', '1/2'],
  ])('beside %o: %s, at most %s', async (sizes, status, largest) => {
    const table = await tableWith(...sizes)
    expect([table.status, table.getAvailableSizeTypes()[0]]).toEqual([status, largest])
    expect(table.busySections.length).toBe(sizes.length)
    // The sizes run from the largest to the smallest, so the last one that does not fit is the
    // tightest refusal to test. On an empty table everything fits and the step is skipped.
    const smallestThatDoesNotFit = DryingTableSectionSizeTypes.filter(type => !table.canFit(type)).at(-1)
    if (smallestThatDoesNotFit) {
      // The batch must be new to the table, or the fill would enlarge its existing section instead
      // of being refused.
      const tooMuch = { batchId: batches[8] as string, sectionSizeType: smallestThatDoesNotFit }
      expect((await table.fillWith(tooMuch)).isErr()).toBe(true)
    }
  })
})

describe('a second fill of the same batch', () => {
  // 1/2 and 1/3 add up to 5/6, which is a size of its own. 1/3 and 1/8 make 11/24, which is not,
  // and the section becomes Full rather than 1/2.
  it.each<[DryingTableSectionSizeType, DryingTableSectionSizeType, DryingTableSectionSizeType]>([
    ['1/4', '1/4', '1/2'],
    ['1/2', '1/3', '5/6'],
    ['1/3', '1/8', 'Full'],
  ])('makes %s and %s one section of %s', async (first, second, merged) => {
    const table = await tableWith(first)
    await table.fillWith({ batchId: batch, sectionSizeType: second })._unwrapOrThrow()
    expect(table.busySections).toEqual([{ sizeType: merged, batchId: batch }])
  })

  it('may take more than the table has left', async () => {
    const table = await tableWith('1/2', '1/3')
    await table.fillWith({ batchId: other, sectionSizeType: '1/8' })._unwrapOrThrow()
    // The 1/3 of the second batch grows by 1/8 and becomes Full, so 1/2 + 1 = 1.5 is busy. The
    // free size would be -0.5 and is reported as 0.
    expect([table.getBusySize(), table.getFreeSize(), table.status]).toEqual([1.5, 0, 'busy'])
  })
})

describe('a section', () => {
  it.each<[DryingTableSectionSizeType, DryingTableSectionSizeType, boolean]>([
    ['1/2', '1/3', true],
    ['1/2', '1/2', false],
    ['1/2', '3/4', false],
    ['1/8', '1/8', false],
  ])('of %s shrinks to %s: %s', async (from, to, isPossible) => {
    const table = await tableWith(from)
    const shrunk = await table.shrinkSection({ batchId: batch, sectionSizeType: to })
    // Compares with true when the change is allowed and with the message otherwise, so a wrong
    // outcome shows up either way. Keeping the same size counts as no shrinking and is refused.
    expect(shrunk.isOk() || shrunk.error.message).toBe(isPossible || `Drying Table cannot shrink ${from} to ${to}`)
    expect(table.findSectionByBatchId(batch)?.sizeType).toBe(isPossible ? to : from)
  })

  it('leaves the others in their order', async () => {
    const table = await tableWith('1/4', '1/2', '1/4')
    expect(table.status).toBe('busy')
    // Takes out the middle section of 1/2. The two quarters remain in their order and half of the
    // table is free.
    await table.free({ batchId: other })._unwrapOrThrow()
    expect(table.busySections.map(({ batchId }) => batchId)).toEqual([batch, batches[2]])
    expect([table.status, table.getFreeSize()]).toEqual(['partially-available', 0.5])
  })
})

it('names what stands in the way', async () => {
  const table = await register()
  const mismatch = (expected: string, got: string) =>
    `Drying Table status mismatch: expected ${expected}, got: '${got}'`
  // An empty table is refused for its status; the missing batch is named only once the table holds
  // something, as in the next check.
  expect(await messageOf(table.free({ batchId: batch }))).toBe(mismatch('partially-available|busy', 'available'))
  await table.fillWith({ batchId: batch, sectionSizeType: '5/6' })._unwrapOrThrow()
  expect(await messageOf(table.free({ batchId: other }))).toBe(`DryingTable does not contain batchId=${other}`)
  // 1/6 is refused although 5/6 and 1/6 make a whole, because the rest computed in doubles is
  // slightly less than a sixth.
  expect(await messageOf(table.fillWith({ batchId: other, sectionSizeType: '1/6' }))).toBe(
    'Drying Table cannot fit 1/6',
  )
  expect(await messageOf(table.disable())).toBe(mismatch('available', 'partially-available'))
  // Plain objects inherit a property of this name, so a size looked up by key alone would seem to
  // exist. It has to be refused like any unknown size.
  const unknown = 'constructor' as DryingTableSectionSizeType
  expect(table.ensureIsAvailableForBatch(unknown)._unsafeUnwrapErr().message).toBe(
    'Drying Table cannot fit constructor',
  )
  expect(table.ensureCanChangeSectionSize(batch, unknown).isErr()).toBe(true)
})

it('is out of service until it is enabled', async () => {
  const table = await register(false)
  expect((await table.fillWith({ batchId: batch, sectionSizeType: 'Full' })).isErr()).toBe(true)
  await table.enable({ notes: 'new net' })._unwrapOrThrow()
  // Disabling without notes must keep those that were given on enabling.
  await table.disable()._unwrapOrThrow()
  expect(table).toMatchObject({ status: 'unavailable', notes: 'new net' })
})
