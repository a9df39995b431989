import { NavigationContainer } from '@react-navigation/native'
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { ROUTES } from '@/app/core/routes'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { simulatedPosition as position } from '@/app/platform/simulated/position'
import { errAsync, okAsync } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { Batch } from '@/domain/processing'
import { ProcessingDay } from '@/domain/processing/testing'
import { BatchProgressScreen } from './BatchProgressScreen'

afterEach(cleanup)

it('says that a batch could not be loaded, and keeps what it knew of it', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const news = { seq: 1, facility: testFacility.exportData(), conflicts: [], data: [], facilityUsers: {}, regions: {} }
  vi.stubGlobal('fetch', async () => Response.json(news))
  startClient('hub-operator')
  const batch = await new ProcessingDay().dryingBatch()

  position.moveTo()

  const closed = errAsync(new Error('The store is closed'))
  const loadById = vi.spyOn(Batch, 'loadById').mockReturnValueOnce(closed)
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
  await screen.findByText('Failed to load the batch')
  expect(screen.queryByText('Grade:')).toBe(null)
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }))
  await screen.findByText('Drying')
  expect(screen.queryByText('Failed to load the batch')).toBe(null)

  // Found to be changed, and then no more.
  loadById.mockReturnValueOnce(okAsync(batch)).mockReturnValueOnce(closed)
  fireEvent.click(screen.getByRole('button', { name: 'Add a note' }))
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: 'Turned' } })
  fireEvent.click(screen.getByRole('button', { name: 'Add Note' }))
  await screen.findByText('Failed to load the batch')
  screen.getByText('Drying')
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }))
  await screen.findByText('Turned')
})
