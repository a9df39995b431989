/*
 * Renders the drying tables screen with three tables and checks grouping, search and what a failed
 * load leaves on show. The order of steps counts: the store fails only after a first load has
 * succeeded, so there are earlier rows that could wrongly stay.
 */
import { NavigationContainer } from '@react-navigation/native'
import { fireEvent, render, screen } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { entityManager, errAsync } from '@/domain/kernel'
import { DryingTable, DryingTableId } from '@/domain/processing'
import { NfcDryingTablesScreen } from '../drying-tables/NfcDryingTablesScreen'

beforeAll(() => startClient('hub-supervisor'))

const register = (labelNumber: string, greenhouseNumber: number) =>
  DryingTable.register(DryingTableId.generate(), {
    labelNumber,
    greenhouseNumber,
    isRfidTagReady: true,
  })._unwrapOrThrow()

it('lists tables by greenhouse, and never shows a failed search for damaged ones as a result', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  // The tables are registered neither by greenhouse nor by label, so a list in order of
  // registration would fail the check below.
  await register('13', 1)
  await register('02', 3)
  await register('01', 1)
  render(
    <AroundSheets>
      <NavigationContainer>
        <PlainStack.Navigator>
          <PlainStack.Screen name="tables" component={NfcDryingTablesScreen} />
        </PlainStack.Navigator>
      </NavigationContainer>
    </AroundSheets>,
  )
  // Matches headings and label numbers alike, in document order, so one array shows both grouping
  // and sorting.
  const seen = () => screen.queryAllByText(/^(Greenhouse )?\d+$/).map(({ textContent }) => textContent)
  await screen.findByText('Greenhouse 1')
  expect(seen()).toEqual(['Greenhouse 1', '01', '13', 'Greenhouse 3', '02'])
  // The search is trimmed and looks at labels only: it finds '13' but not '02', although that one
  // stands in greenhouse 3.
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' 3 ' } })
  expect(seen()).toEqual(['Greenhouse 1', '13'])

  // Fails for one call, so the retry reaches the real store, where no table is damaged.
  vi.spyOn(entityManager(), 'findMany').mockReturnValueOnce(errAsync(new Error('The store is closed')))
  fireEvent.click(screen.getByRole('radio', { name: 'Damaged' }))
  await screen.findByText('Failed to load the list')
  // The '13' found before must be gone, not left standing as if it were damaged.
  expect(seen()).toEqual([])
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }))
  await screen.findByText('Nothing found')
})
