/*
 * Renders the real screen with a table that was filled with a batch already gone, and checks two
 * things: the sheet shows the table as available, and marking its tag as damaged still reaches the
 * stored table.
 */
import { NavigationContainer } from '@react-navigation/native'
import { render, screen, waitFor } from '@testing-library/react'
import { beforeAll, expect, it } from 'vitest'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { press } from '@/app/kit/testing/press'
import { simulatedPosition as position } from '@/app/platform/simulated/position'
import { ProcessingDay } from '@/domain/processing/testing'
import { NfcDryingTablesScreen } from './NfcDryingTablesScreen'

beforeAll(() => {
  startClient('hub-operator')
  position.moveTo()
})

it('shows a table without a batch that has left, and still records that its tag is damaged', async () => {
  const day = new ProcessingDay()
  const table = await day.registerDryingTable()
  const batch = await day.baggingBatch()
  day.signIn('hub-operator')
  await table.markRfidTagWritten()._unwrapOrThrow()
  // The table itself now records a batch, although that batch is past lying on it. This is the gap
  // between what is stored and what is shown.
  await table.fillWith({ batchId: batch.id, sectionSizeType: 'Full' })._unwrapOrThrow()
  render(
    <AroundSheets>
      <NavigationContainer>
        <PlainStack.Navigator>
          <PlainStack.Screen name="tables" component={NfcDryingTablesScreen} />
        </PlainStack.Navigator>
      </NavigationContainer>
    </AroundSheets>,
  )
  await press(new RegExp(table.labelNumber))
  await screen.findByText('Available')
  // Run only after 'Available' was found, so the sheet is already filled and a missing batch means
  // something.
  expect(screen.queryByText(/^Batch/)).toBeNull()

  await press('Mark as Damaged')
  await press('Yes')
  // Checked on the table the test itself holds, so the change must reach the stored entity and not
  // only the one made for display. Recording runs on after the press, hence the waiting.
  await waitFor(() => expect(table.rfidTagStatus).toBe('Failed'), { timeout: 20_000 })
})
