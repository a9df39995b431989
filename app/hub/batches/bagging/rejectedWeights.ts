import { gramsToKgInput, kgToGrams, limitKgInput } from '@/app/components/jute-bags/kilogramInput'
import type { BatchRejectedWeights } from '@/domain/processing'

/** What was sorted out of a batch, as far as it was weighed. */
export type RejectedWeights = Partial<BatchRejectedWeights>

const REJECTED_WEIGHTS = ['foreignMatterWeightInGrams', 'defectiveBeansWeightInGrams'] as const
export type RejectedWeight = (typeof REJECTED_WEIGHTS)[number]

/** The kilograms as typed. */
export type RejectedEntry = Readonly<Record<RejectedWeight, string>>

export const openRejectedEntry = (recorded: RejectedWeights = {}): RejectedEntry => ({
  foreignMatterWeightInGrams: gramsToKgInput(recorded.foreignMatterWeightInGrams),
  defectiveBeansWeightInGrams: gramsToKgInput(recorded.defectiveBeansWeightInGrams),
})

export const typeRejected = (entry: RejectedEntry, weight: RejectedWeight, typed: string): RejectedEntry => ({
  ...entry,
  [weight]: limitKgInput(typed),
})

/** Both weights, or nothing while one of them is missing. */
export const readAllRejected = (entry: RejectedEntry): BatchRejectedWeights | undefined => {
  const foreignMatterWeightInGrams = kgToGrams(entry.foreignMatterWeightInGrams)
  const defectiveBeansWeightInGrams = kgToGrams(entry.defectiveBeansWeightInGrams)
  if (foreignMatterWeightInGrams === undefined || defectiveBeansWeightInGrams === undefined) return undefined
  return { foreignMatterWeightInGrams, defectiveBeansWeightInGrams }
}

/** The weights that differ from the recorded ones, or nothing. An emptied field changes nothing. */
export const readChangedRejected = (
  entry: RejectedEntry,
  recorded: RejectedWeights = {},
): RejectedWeights | undefined => {
  const changed = REJECTED_WEIGHTS.flatMap(weight => {
    const grams = kgToGrams(entry[weight])
    return grams === undefined || grams === recorded[weight] ? [] : [[weight, grams]]
  })
  return changed.length > 0 ? Object.fromEntries(changed) : undefined
}

/** The entered weights, but for those that were left as shown: a colleague may have recorded newer ones meanwhile. */
export const keepNewer = (
  entered: BatchRejectedWeights,
  shown: RejectedWeights = {},
  recorded: RejectedWeights = {},
): BatchRejectedWeights => {
  const latest = (weight: RejectedWeight) =>
    (entered[weight] === shown[weight] ? recorded[weight] : undefined) ?? entered[weight]
  return {
    foreignMatterWeightInGrams: latest('foreignMatterWeightInGrams'),
    defectiveBeansWeightInGrams: latest('defectiveBeansWeightInGrams'),
  }
}
