/*
 * Renders the foot with a single barrel and checks that its weight keeps the gram in both places.
 */
import { render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { type Barrel, BarrelCollection } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { TotalActionList } from './TotalActionList'

it('adds up to the gram, for all barrels and for each size', async () => {
  const [filled] = (await new CollectionDay().fillBarrels(25)).exportArray() as [Barrel]
  // The clone gets a harvest object of its own, so the weight of `filled` stays as it was. 123456
  // g makes 123.456 kg, which rounding would spoil.
  const weighed = Object.assign(filled.clone(), { harvest: { ...filled.harvest, weightInGrams: 123_456 } })
  render(
    <TotalActionList
      barrels={new BarrelCollection([weighed])}
      withDetails
      withVolume="harvest"
      withWeight="wet"
      confirmCtaLabel="Confirm"
      onConfirm={() => {}}
    />,
    { wrapper: Surroundings },
  )
  // The size's row is rendered above the totals line, hence this order; the second text joins
  // litres, an em space and the weight.
  expect(screen.getAllByText(/kg$/).map(({ textContent }) => textContent)).toEqual([
    '123.456 kg',
    '25 L\u2003123.456 kg',
  ])
})
