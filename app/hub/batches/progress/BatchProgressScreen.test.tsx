/*
 * Tests the progress screen against changes that happen behind its back: a colleague moves the
 * batch while a sheet is open, or the batch can't be read after a change. The real screen runs
 * inside navigation and sheets, with a simulated position and a stubbed fetch. The client and the
 * ProcessingDay are set up once and shared, so each test takes a drying batch of its own from the
 * day.
 */
import { NavigationContainer } from '@react-navigation/native'
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { ROUTES } from '@/app/core/routes'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { press } from '@/app/kit/testing/press'
import { simulatedPosition as position } from '@/app/platform/simulated/position'
import { errAsync, okAsync } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { Batch } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { BatchProgressScreen } from './BatchProgressScreen'

let day: ProcessingDay
beforeAll(() => {
  // Keeps logged errors out of the test output, as failures are provoked on purpose here.
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const news = { seq: 1, facility: testFacility.exportData(), conflicts: [], data: [], facilityUsers: {}, regions: {} }
  // Each request gets this same answer, whatever its address, so a synchronisation brings no
  // further data.
  vi.stubGlobal('fetch', async () => Response.json(news))
  startClient('hub-operator')
  position.moveTo()
  day = new ProcessingDay()
})
afterEach(cleanup)

/**
 * Resolves once the drying badge is drawn, so that a test can press buttons straight away.
 */
const openDrying = async (batch: Batch) => {
  render(
    <AroundSheets>
      <NavigationContainer
        initialState={{ routes: [{ name: ROUTES.HUB_BATCH_PROGRESS, params: { batchId: batch.id } }] }}
      >
        <PlainStack.Navigator>
          <PlainStack.Screen name={ROUTES.HUB_BATCH_PROGRESS} component={BatchProgressScreen} />
        </PlainStack.Navigator>
      </NavigationContainer>
    </AroundSheets>,
  )
  await screen.findByText('Drying')
}

/** The button of the sheet has the name of the one that opened it. */
const confirmRecord = async () => void fireEvent.click(screen.getAllByRole('button', { name: 'Record' }).at(-1) as Node)

it.each([
  { opens: 'Move to Bagging', goesOn: 'Save & Proceed', confirm: () => press('Confirm') },
  { opens: 'Record', confirm: confirmRecord },
])('leaves the measurements as they are when a colleague has moved the batch: $opens', async row => {
  const batch = await day.dryingBatch()
  await day.measure(batch)
  await openDrying(batch)
  await press(row.opens)
  fireEvent.change(await screen.findByRole('textbox', { name: 'Moisture Level' }), { target: { value: '12' } })
  // Just the way to bagging has a step between the measurement and the confirmation.
  if (row.goesOn) await press(row.goesOn)
  // The sheet is already filled in, so the screen still takes the batch for a drying one when the
  // confirmation comes.
  await day.moveToBagging(batch)
  await row.confirm()
  await screen.findByText(/^Could not save/, undefined, { timeout: 20_000 })
  // The 12 that was typed must not have arrived.
  expect(batch.getCurrentBatchMetrics().moisture?.value).toBe(7.5)
})

it('keeps what it knew of a batch that can no longer be read after a change', async () => {
  const batch = await day.dryingBatch()
  await openDrying(batch)

  // Found to be changed, and then no more.
  const post = vi.spyOn(batch, 'postComment')
  // Submitting loads the batch before the note is posted, so that load succeeds. The reload
  // afterwards finds one call of postComment and fails.
  const load = vi.spyOn(Batch, 'loadById')
  load.mockImplementation(() =>
    post.mock.calls.length === 0 ? okAsync(batch) : errAsync(new Error('The store is closed')),
  )
  fireEvent.click(screen.getByRole('button', { name: 'Add a note' }))
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'Turned' } })
  fireEvent.click(screen.getByRole('button', { name: 'Add Note' }))
  // It comes after a position and a synchronisation, which take their time on a busy machine.
  await screen.findByText('Failed to load the batch', undefined, { timeout: 20_000 })
  // Throws if the badge is gone, so the facts have to stay on screen beside the failure.
  screen.getByText('Drying')
  // From here on loading works again. The spy on postComment calls the real method, which is why
  // the note turns up after the retry.
  load.mockReturnValue(okAsync(batch))
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }))
  await screen.findByText('Turned')
})
