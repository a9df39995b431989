/*
 * Checks the rules of the weight entry as plain functions, without rendering a sheet. A case opens
 * an entry for a bag, replays typed texts through typeShare and typeTotal in the order of the
 * record, and then looks at the fields or at what readEntry makes of them. The bags are variations
 * of one base bag, so a case shows just what matters to it.
 */
import { describe, expect, it } from 'vitest'
import { type JuteBagDialogArgs, openEntry, readEntry, THIS_BATCH, typeShare, typeTotal } from './juteBagEntry'

/**
 * Neither closed nor read-only, so the kind of the dialog depends on isNew and hasThisBatch alone.
 */
const bag: JuteBagDialogArgs = {
  labelNumber: '000123',
  locationLabel: 'Table 04',
  batchId: 'batch-1',
  rows: [],
  isNew: false,
  hasThisBatch: true,
  isSealed: false,
  isClosed: false,
}
/**
 * Called without an argument it gives a share that exists but was not weighed, which is different
 * from a share of 0.
 */
const other = (weightInGrams?: number) => ({
  juteBagHarvestId: 'share-2',
  batchId: 'batch-2',
  label: '07 — 2025-03-14',
  weightInGrams,
})
/**
 * The update bag holds 12,500 + 3,200 = 15,700 grams. The add bag has no stored weight for this
 * batch, so an empty field there does not count as taking it out.
 */
const kinds = {
  new: { ...bag, isNew: true, hasThisBatch: false },
  add: { ...bag, hasThisBatch: false, rows: [other(3_200)] },
  update: { ...bag, thisBatchWeightInGrams: 12_500, rows: [other(3_200)] },
}

/** Types into the fields, each with its whole text at once. */
const enter = (args: JuteBagDialogArgs, typed: Record<string, string>) =>
  Object.entries(typed).reduce(
    (entry, [key, text]) => (key === 'total' ? typeTotal(args, entry, text) : typeShare(args, entry, key, text)),
    openEntry(args),
  )

describe('the answer', () => {
  const nothing = { isSeal: false, removedBatchIds: [], changedRows: [] }

  // Expectations are partial: toMatchObject compares the keys that are named and ignores the rest.
  // "12,3456" is cut to "12,345" and read as 12,345 grams. A total of 3.2 minus the other 3.2
  // leaves "0", which removes this batch just as a typed 0 does. The update cases expect isSeal to
  // be false even where canSeal is true, because the seal switch starts on for new bags only.
  it.each<[string, JuteBagDialogArgs, Record<string, string>, { canSubmit: boolean; canSeal: boolean }, object]>([
    ['a new bag needs a weight', kinds.new, {}, { canSubmit: false, canSeal: false }, nothing],
    [
      'a new bag is sealed with its weight',
      kinds.new,
      { [THIS_BATCH]: '12,3456' },
      { canSubmit: true, canSeal: true },
      { action: 'add', thisBatchWeightInGrams: 12_345, isSeal: true },
    ],
    [
      'nothing changed',
      kinds.update,
      {},
      { canSubmit: true, canSeal: true },
      { ...nothing, action: 'update', thisBatchWeightInGrams: undefined },
    ],
    [
      'a changed share',
      kinds.update,
      { 'share-2': '4' },
      { canSubmit: true, canSeal: true },
      { ...nothing, changedRows: [{ juteBagHarvestId: 'share-2', weightInGrams: 4_000 }] },
    ],
    [
      'a typed 0 takes this batch out; the other one can still be sealed',
      kinds.update,
      { [THIS_BATCH]: '0' },
      { canSubmit: true, canSeal: true },
      { ...nothing, thisBatchWeightInGrams: undefined, removedBatchIds: ['batch-1'] },
    ],
    [
      'everything is taken out',
      kinds.update,
      { [THIS_BATCH]: '', 'share-2': '' },
      { canSubmit: true, canSeal: false },
      { ...nothing, removedBatchIds: ['batch-1', 'batch-2'] },
    ],
    [
      'a total that the other batch fills alone leaves nothing of this one',
      kinds.update,
      { total: '3.2' },
      { canSubmit: true, canSeal: true },
      { removedBatchIds: ['batch-1'] },
    ],
    [
      'an unweighed share of another batch holds up the adding',
      { ...kinds.add, rows: [other()] },
      { [THIS_BATCH]: '5' },
      { canSubmit: false, canSeal: false },
      { removedBatchIds: [] },
    ],
    [
      'until it is taken out',
      { ...kinds.add, rows: [other()] },
      { [THIS_BATCH]: '5', 'share-2': '0' },
      { canSubmit: true, canSeal: true },
      { action: 'add', thisBatchWeightInGrams: 5_000, removedBatchIds: ['batch-2'] },
    ],
    [
      'an unweighed share that is emptied stays',
      { ...kinds.update, rows: [other()] },
      { 'share-2': '' },
      { canSubmit: true, canSeal: false },
      nothing,
    ],
  ])('%s', (_, args, typed, allowed, result) => {
    const read = readEntry(args, enter(args, typed))
    expect(read).toMatchObject(allowed)
    expect(read.result).toMatchObject(result)
  })

  it('of a bag to weigh later has neither weight nor seal', () => {
    // The mode is set by hand, as enter only types weights. The typed 12 stays in the shares,
    // which shows that weighing later overrides it, along with the seal that is on for a new bag.
    const entry = { ...enter(kinds.new, { [THIS_BATCH]: '12' }), weighMode: 'later' as const }
    const { canSubmit, result } = readEntry(kinds.new, entry)
    expect(canSubmit).toBe(true)
    // Stricter than toMatchObject: an additional key with a defined value would fail here.
    expect(result).toEqual({ ...nothing, action: 'add', thisBatchWeightInGrams: undefined })
  })
})

describe('the fields', () => {
  it('start with what is stored', () => {
    // A share without a weight opens as an empty field, whereas the total is a sum and opens as
    // "0".
    expect(openEntry(kinds.update)).toMatchObject({ shares: { [THIS_BATCH]: '12.5', 'share-2': '3.2' }, total: '15.7' })
    expect(openEntry(kinds.new)).toMatchObject({ shares: { [THIS_BATCH]: '' }, total: '0', isSealOn: true })
  })

  // Typing a share recalculates the total: 12.5 + 0.1 gives 12.6. Typing a total recalculates this
  // batch and stops at 0, so a total of 1 beside another 3.2 stays "1" although the shares exceed
  // it. An emptied total holds no weight and leaves the shares as they were.
  it.each([
    [{ 'share-2': '0.1' }, { [THIS_BATCH]: '12.5', 'share-2': '0.1' }, '12.6'],
    [{ [THIS_BATCH]: '1.2.3' }, { [THIS_BATCH]: '1.2' }, '4.4'],
    [{ total: '20' }, { [THIS_BATCH]: '16.8', 'share-2': '3.2' }, '20'],
    [{ total: '1' }, { [THIS_BATCH]: '0', 'share-2': '3.2' }, '1'],
    [{ total: '' }, { [THIS_BATCH]: '12.5' }, ''],
  ])('after typing %o', (typed, shares, total) => {
    expect(enter(kinds.update, typed)).toMatchObject({ shares, total })
  })
})
