/*
 * Checks that a failed read of the tumblers shows as a failure with a way to retry, not as an
 * empty facility. The setup answers each fetch with a reply that holds no data, and starts the
 * client as a hub supervisor. The test then registers a tumbler, makes reads of tumblers fail, and
 * lets them work again before it presses Retry.
 */
import { NavigationContainer } from '@react-navigation/native'
import { fireEvent, render, screen } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { simulatedPosition } from '@/app/platform/simulated/position'
import { entityManager, errAsync } from '@/domain/kernel'
import { testFacility } from '@/domain/kernel/testing'
import { Tumbler, TumblerId } from '@/domain/processing'
import { NewBatchScreen } from './NewBatchScreen'

beforeAll(() => {
  // An empty data list, so the tumbler registered in the test is the only one this setup adds.
  const nothingNew = { seq: 1, facility: testFacility.exportData(), conflicts: [], data: [] }
  vi.stubGlobal('fetch', async () => Response.json({ ...nothingNew, facilityUsers: {}, regions: {} }))
  startClient('hub-supervisor')
  simulatedPosition.moveTo()
})

it('says that the tumblers could not be loaded, and never that there are none', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const payload = { labelNumber: '07', volumeInLitres: 800, isAvailable: true }
  await Tumbler.register(TumblerId.generate(), payload)._unwrapOrThrow()
  const em = entityManager()
  // Taken before the spy goes in: calling em.findMany from inside the mock would call the mock
  // again without end.
  const { findMany } = em
  const closedStore = vi.spyOn(em, 'findMany').mockImplementation((type, ...query) => {
    return type === Tumbler ? errAsync(new Error('The store is closed')) : findMany.call(em, type, ...query)
  })
  render(
    <AroundSheets>
      <NavigationContainer>
        <PlainStack.Navigator>
          <PlainStack.Screen name="newBatch" component={NewBatchScreen} />
        </PlainStack.Navigator>
      </NavigationContainer>
    </AroundSheets>,
  )
  await screen.findByText('Failed to load the list')
  expect(screen.queryByText('There are no tumblers at this facility')).toBeNull()

  // From here the store answers again, so the retry can list tumbler 07, and choosing it must
  // enable the button.
  closedStore.mockRestore()
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }))
  fireEvent.click(await screen.findByText('07'))
  await vi.waitFor(() =>
    expect(screen.getByRole('button', { name: 'Choose Tumbler' })).toHaveProperty('disabled', false),
  )
})
