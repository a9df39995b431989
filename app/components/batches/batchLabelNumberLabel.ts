import { BatchLabel } from '@/domain/processing'

/** "07-20250131" for people: "07 — 2025-01-31". What is no batch's number stays as it is. */
export const batchLabelNumberLabel = (labelNumber: string): string =>
  BatchLabel.numberToRaw(labelNumber)
    .map(({ tumblerLabelNumber, batchDate }) => `${tumblerLabelNumber} — ${batchDate.toFormat('yyyy-LL-dd')}`)
    .unwrapOr(labelNumber)
