import type { CDateTime } from '@/domain/kernel'
import type { BatchId, JuteBagHarvestId } from '@/domain/processing'
import { gramsToKgInput, kgToGrams, limitKgInput } from '../kilogramInput'

type JuteBagShareRow = {
  juteBagHarvestId: JuteBagHarvestId
  batchId: BatchId
  label: string
  /** Absent while nobody weighed it. */
  weightInGrams?: number
  /** Its batch is finished, with this weight in its total. */
  isFinal?: boolean
}

/** The bag that the sheet is opened with. */
export type JuteBagDialogArgs = {
  labelNumber: string
  locationLabel: string
  /** The batch that the bag is seen from: "this batch". */
  batchId?: BatchId
  thisBatchWeightInGrams?: number
  /** The shares of the other batches. */
  rows: readonly JuteBagShareRow[]
  /** It is yet to be registered. */
  isNew: boolean
  hasThisBatch: boolean
  isSealed: boolean
  /** No longer being filled. */
  isClosed: boolean
  isReadOnly?: boolean
  damage?: { at?: CDateTime; byName?: string; description?: string }
  isDiscarded?: boolean
  /** It waits in a shipment, or has left with one: nobody can move it, or report damage. */
  isInShipment?: boolean
  /** The title of the shipment in which it waits. */
  waitsInShipment?: string
}

export type JuteBagDialogResult = {
  action: 'add' | 'update' | 'move' | 'unseal' | 'report-damage' | 'resolve-damage' | 'view-batch'
  /** The batch to view. */
  batchId?: BatchId
  thisBatchWeightInGrams?: number
  isSeal: boolean
  removedBatchIds: BatchId[]
  changedRows: { juteBagHarvestId: JuteBagHarvestId; weightInGrams: number }[]
}

export type JuteBagDialogKind = 'new' | 'add' | 'update' | 'view'
export type JuteBagWeighMode = 'now' | 'later'

/** What a person has entered so far. */
export type JuteBagEntry = {
  /** The kilograms of each share as typed, by its key. */
  shares: Readonly<Record<string, string>>
  total: string
  weighMode: JuteBagWeighMode
  isSealOn: boolean
}

/** The key of this batch's share. The others go by their ids. */
export const THIS_BATCH = 'this-batch'

export const juteBagDialogKind = ({
  isReadOnly,
  isClosed,
  isNew,
  hasThisBatch,
}: JuteBagDialogArgs): JuteBagDialogKind => {
  if (isReadOnly || isClosed) return 'view'
  if (isNew) return 'new'
  return hasThisBatch ? 'update' : 'add'
}

/** As stored. */
export const storedTotalInGrams = ({ thisBatchWeightInGrams = 0, rows }: JuteBagDialogArgs) =>
  rows.reduce((total, { weightInGrams = 0 }) => total + weightInGrams, thisBatchWeightInGrams)

export const openEntry = (bag: JuteBagDialogArgs): JuteBagEntry => ({
  shares: {
    [THIS_BATCH]: gramsToKgInput(bag.thisBatchWeightInGrams),
    ...Object.fromEntries(bag.rows.map(row => [row.juteBagHarvestId, gramsToKgInput(row.weightInGrams)])),
  },
  total: gramsToKgInput(storedTotalInGrams(bag)),
  weighMode: 'now',
  isSealOn: bag.isNew,
})

/** The total follows the shares. */
export const typeShare = (bag: JuteBagDialogArgs, entry: JuteBagEntry, key: string, typed: string): JuteBagEntry => {
  const shares = { ...entry.shares, [key]: limitKgInput(typed) }
  return { ...entry, shares, total: gramsToKgInput(gramsIn(shares[THIS_BATCH]) + othersInGrams(bag, shares)) }
}

/** What the other batches leave of a typed total is this batch's share. The total itself stays as typed. */
export const typeTotal = (bag: JuteBagDialogArgs, entry: JuteBagEntry, typed: string): JuteBagEntry => {
  const total = limitKgInput(typed)
  const totalInGrams = kgToGrams(total)
  if (totalInGrams === undefined) return { ...entry, total }
  const thisBatch = gramsToKgInput(Math.max(0, totalInGrams - othersInGrams(bag, entry.shares)))
  return { ...entry, total, shares: { ...entry.shares, [THIS_BATCH]: thisBatch } }
}

/** What the entry allows, and what the sheet answers with it. */
export const readEntry = (bag: JuteBagDialogArgs, { shares, weighMode, isSealOn }: JuteBagEntry) => {
  const kind = juteBagDialogKind(bag)
  const isWeighingLater = kind === 'new' && weighMode === 'later'

  const thisBatchGrams = weightIn(shares[THIS_BATCH])
  const isThisBatchRemoved = !isWeighingLater && isCleared(shares[THIS_BATCH], bag.thisBatchWeightInGrams)
  const removedRows = bag.rows.filter(row => isCleared(shares[row.juteBagHarvestId], row.weightInGrams))
  const keptRows = bag.rows
    .filter(row => !removedRows.includes(row))
    .map(row => ({ ...row, enteredGrams: weightIn(shares[row.juteBagHarvestId]) }))

  const areKeptRowsWeighed = keptRows.every(row => row.enteredGrams !== undefined)
  const isAnythingLeft = keptRows.length > 0 || !isThisBatchRemoved
  const canSeal = areKeptRowsWeighed && isAnythingLeft && (isThisBatchRemoved || thisBatchGrams !== undefined)
  const canSubmit = {
    new: isWeighingLater || thisBatchGrams !== undefined,
    add: areKeptRowsWeighed,
    update: true,
    view: false,
  }[kind]

  const isUnchanged = kind === 'update' && thisBatchGrams === bag.thisBatchWeightInGrams
  const result: JuteBagDialogResult = {
    action: kind === 'update' ? 'update' : 'add',
    thisBatchWeightInGrams: isWeighingLater || isUnchanged ? undefined : thisBatchGrams,
    isSeal: canSeal && isSealOn && !isWeighingLater,
    removedBatchIds: [
      ...(isThisBatchRemoved && bag.batchId ? [bag.batchId] : []),
      ...removedRows.map(row => row.batchId),
    ],
    changedRows: keptRows.flatMap(({ juteBagHarvestId, weightInGrams, enteredGrams }) =>
      enteredGrams === undefined || enteredGrams === weightInGrams
        ? []
        : { juteBagHarvestId, weightInGrams: enteredGrams },
    ),
  }
  return { isWeighingLater, canSeal, canSubmit, result }
}

const gramsIn = (text = '') => kgToGrams(text) ?? 0

/** A weight of 0 is none. */
const weightIn = (text?: string) => gramsIn(text) || undefined

/** Emptying a field that had no weight takes nothing out of the bag. */
const isCleared = (text = '', storedGrams?: number) => {
  const grams = kgToGrams(text)
  return grams === 0 || (grams === undefined && storedGrams !== undefined)
}

const othersInGrams = ({ rows }: JuteBagDialogArgs, shares: JuteBagEntry['shares']) =>
  rows.reduce((total, row) => total + gramsIn(shares[row.juteBagHarvestId]), 0)
