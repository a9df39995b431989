/*
 * Checks when a synchronisation counts as too old, both on the hook itself and on the home screen
 * that shows its age. The module variables are the inputs: a test sets them, and the mocks below
 * read them at the moment they are called. Reading is asynchronous, so each test first looks at
 * the loading state and then lets the pending read finish.
 */
import { act, cleanup, render, renderHook, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { Provider } from 'react-redux'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/app/core/store'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { DatetimeProvider } from '@/client'
import { CDateTime } from '@/domain/kernel'
import { DriverHomeScreen } from './DriverHomeScreen'
import { useLastSyncAt } from './useLastSyncAt'

const now = CDateTime.fromISO('2024-03-07T09:05:00')
let lastSync: CDateTime | undefined
let isFocused = true

vi.mock('@react-navigation/native', async importOriginal => ({
  ...(await importOriginal<object>()),
  useIsFocused: () => isFocused,
}))
vi.mock('@/app/frame/sync', () => {
  // One sync object serves all renders. The effect in useLastSyncAt depends on getLastSyncAt, so a
  // new function per render would start the effect again after each read, without end.
  const sync = { getLastSyncAt: async () => lastSync }
  return { useSdkSync: () => sync }
})

beforeEach(() => {
  isFocused = true
  vi.spyOn(DatetimeProvider.getInstance(), 'getCurrentDateTime').mockReturnValue(now)
})
afterEach(cleanup)

async function mountHome() {
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>
  const home = renderHook(() => useLastSyncAt(), { wrapper })
  expect(home.result.current).toMatchObject({ loading: true, isSyncRequired: false })
  // An empty async act lets the mocked promise settle and its state update be applied before
  // anything is expected of the result.
  await act(async () => {})
  return home
}

// The limit of eight hours is inclusive: 8:00 needs a synchronisation, 7:59 doesn't. A time nine
// hours ahead gives a negative age, which is below the limit.
it.each([
  ['never', undefined, true],
  ['8 hours ago', now.minus({ hours: 8 }), true],
  ['7:59 ago', now.minus({ hours: 7, minutes: 59 }), false],
  ['later than now', now.plus({ hours: 9 }), false],
])('after a synchronisation %s', async (_, at, isSyncRequired) => {
  lastSync = at
  const { result } = await mountHome()
  expect(result.current).toMatchObject({ loading: false, isSyncRequired })
  expect(result.current.result).toBe(at)
})

it('opens the field to a driver who comes back from a synchronisation at the facility', async () => {
  lastSync = undefined
  const { result, rerender } = await mountHome()
  isFocused = false
  rerender()
  lastSync = now
  isFocused = true
  rerender()
  // The earlier result stays in state while the new one is read, so coming back doesn't show
  // loading again.
  expect(result.current.loading).toBe(false)
  await act(async () => {})
  expect(result.current.isSyncRequired).toBe(false)
})

it('shows no time before it has been read', async () => {
  lastSync = now.minus({ hours: 2 })
  render(<DriverHomeScreen />, { wrapper: AroundSheets })
  const line = screen.getByText(/^Last synchronization:/)
  expect(line.textContent).toBe('Last synchronization:')
  await act(async () => {})
  expect(line.textContent).toBe('Last synchronization: 2 hours ago')
})
