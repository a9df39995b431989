/*
 * Compares all rows of the totals as one run of text, which pins their order, labels and rounding
 * together.
 */
import { cleanup, render } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { afterEach, expect, it } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { BatchTotals } from './BatchTotals'

afterEach(cleanup)

type Batch = ComponentProps<typeof BatchTotals>['batch']

/**
 * Without a weight in bags, the 33,005 g show as 33.01 kg; a given weight in bags takes their
 * place.
 */
const baggedTotals = {
  totalDryWeightInGrams: 33_005,
  foreignMatterWeightInGrams: 0,
  defectiveBeansWeightInGrams: 1_250,
}

/**
 * A zero here still gets its row.
 */
const rejected = 'Foreign matter weight:0.00 kgDefective beans weight:1.25 kg'

// A wet weight of 0 gets no row, while 1,600 g shows as 1.60 kg. Litres are rounded to whole ones:
// 10.5 to 11 and 1.5 to 2.
it.each<[Batch, inBags: number | undefined, rows: string]>([
  [{ volumeInLiters: 10.5, wetWeight: 0 }, 9_000, 'Wet Volume:11 LEst. Dry Weight:~3 kgDry Weight:9.00 kg'],
  [
    { volumeInLiters: 1.5, wetWeight: 1_600 },
    9_000,
    'Wet Volume:2 LWet Weight:1.60 kgEst. Dry Weight:~0 kgDry Weight:9.00 kg',
  ],
  [{ volumeInLiters: 100, baggedTotals }, undefined, `Wet Volume:100 LDry Weight:33.01 kg${rejected}`],
  [{ volumeInLiters: 100, baggedTotals }, 35_000, `Wet Volume:100 LDry Weight:35.00 kg${rejected}`],
])('estimates the dry weight until the bagged cocoa was weighed: %o, %s g in bags', (batch, inBags, rows) => {
  const { container } = render(<BatchTotals batch={batch} actualDryWeightInGrams={inBags} />, { wrapper: Surroundings })
  expect(container.textContent).toBe(rows)
})
