/*
 * Covers the way from a harvest to its card and dialog. The first test reads an origin from
 * registered data, before and after the farm exists. The others hand made-up origins straight to
 * the components, so they need no registry.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, it } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { openSheet } from '@/app/kit/testing/openSheet'
import { CDateTime } from '@/domain/kernel'
import { ProcessingDay } from '@/domain/processing/testing'
import { FarmId } from '@/domain/registry'
import { messageOf, registerGrower, registerPlot } from '@/domain/registry/testing'
import { OriginCard } from './OriginCard'
import { OriginDialog } from './OriginDialog'
import { readBatchOrigin } from './readBatchOrigin'

afterEach(cleanup)

it('tells who grew a harvest and where', async () => {
  const day = new ProcessingDay()
  const farmer = await registerGrower()
  const { id: plotId } = await registerPlot()
  // Has to come before readyHarvest, so that the harvest belongs to the registered farmer and
  // plot.
  Object.assign(day, { farmerId: farmer.id, plotId })
  const harvest = await day.readyHarvest([50])
  await day.batchOf(harvest)
  // The farmer is known but has no farm on this plot yet, so reading must fail. Registering a farm
  // with the same plotId below makes the same call succeed.
  expect(await messageOf(readBatchOrigin(harvest))).toBeTruthy()

  day.signIn('field-agent')
  await farmer
    .registerFarm(FarmId.generate(), { name: 'Behind the mill', plotId, landRight: 'owner', isActive: true })
    ._unwrapOrThrow()
  expect(await readBatchOrigin(harvest)._unwrapOrThrow()).toMatchObject({
    farmerName: 'Amina Ngo',
    farmName: 'Behind the mill',
    grnId: harvest.grnId,
    volumeInLiters: 50,
    weightInGrams: 40_000,
  })
})

const harvestDate = CDateTime.fromISO('2025-03-04T09:05:00')

// The second case shows that a weight of 0 is left out, the third that a weight alone is not
// shown.
it.each([
  [{ volumeInLiters: 120.4, weightInGrams: 95_500 }, '120 L, 95.50 kg'],
  [{ volumeInLiters: 120.5, weightInGrams: 0 }, '121 L'],
  [{ weightInGrams: 95_500, ph: 5.5, brixPct: 12 }, '—'],
])('sums up %o as %s', (amounts, text) => {
  // pH and Brix are always filled in, so the only dash on the card can be that of the amount.
  // getByText throws when it finds no match or several, which makes it a check in itself.
  const origin = { id: '1', farmerId: '2', farmerName: 'Amina Ngo', farmName: 'Mill', harvestDate, ph: 5, brixPct: 1 }
  render(<OriginCard origin={{ ...origin, ...amounts }} />, { wrapper: AroundSheets })
  screen.getByText('Mar 04')
  screen.getByText(text)
})

it('lists each goods received note once, and answers with the one to view', async () => {
  const answer = openSheet(OriginDialog, {
    farmerName: 'Amina Ngo',
    farmName: 'Mill',
    harvests: [
      { key: '1', harvestDate, grnId: 'note' },
      { key: '2', harvestDate, grnId: 'note' },
      { key: '3', harvestDate },
      { key: '4', harvestDate },
    ],
  })
  // Four harvests give three rows, because the second shares its note with the first. Harvests
  // without a note are never merged, so both hints remain.
  expect(await screen.findAllByText('Mar 04, 09:05')).toHaveLength(3)
  expect(screen.getAllByText('No GRN')).toHaveLength(2)
  // getByRole also fails if there is more than one such button, which confirms that the shared
  // note is offered once.
  fireEvent.click(screen.getByRole('button', { name: 'View GRN' }))
  expect(await answer).toBe('note')
})
