/*
 * Draws `Screen` for one state of a load after another and compares the texts on show with those
 * expected. The cases are variations of two base loads, and `show` wraps the screen in the
 * providers and the navigator it needs. Where a retry button appears it is pressed, to prove that
 * it reaches the load's own function.
 */
import { NavigationContainer } from '@react-navigation/native'
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, expect, it, vi } from 'vitest'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { PlainStack } from '../guard/testing/PlainStack'
import type { Load } from '../queries'
import { Screen } from './Screen'

afterEach(cleanup)

const load = vi.fn()
/**
 * Neither running nor answered, and without an error. `found` adds a current answer, so a case has
 * to name just what differs from one of the two.
 */
const stand: Load<string[]> = { loading: false, result: [], hasAnswer: false, isCurrent: false, load }
const found = { ...stand, result: ['Barrel 7'], hasAnswer: true, isCurrent: true }
const error = new Error('The store is closed')

/** Tells whether fingers are kept off. */
const guard = {
  // Puts the busy flag on show as text and draws the children regardless, so a case can see both.
  // Loading again over an answer must not give 'Busy', because `Screen` raises the flag for a
  // first load.
  ScreenGuardUI: ({ isLoading, children }: { isLoading?: boolean; children?: React.ReactNode }) => (
    <>
      {isLoading && <Text>Busy</Text>}
      {children}
    </>
  ),
}

const show = (barrels: Load<string[]>) =>
  render(
    <Surroundings>
      <OverlayHost>
        <NavigationContainer>
          <PlainStack.Navigator>
            <PlainStack.Screen name="work">
              {() => (
                <Screen guard={guard} title="My car" hint="No barrels" load={barrels}>
                  {labels => labels.map(label => <Text key={label}>{label}</Text>)}
                </Screen>
              )}
            </PlainStack.Screen>
          </PlainStack.Navigator>
        </NavigationContainer>
      </OverlayHost>
    </Surroundings>,
  )

// The last two cases differ in `isCurrent` alone. While it is true, the failure is a line above
// 'Barrel 7'; once it is false, the failure page takes the place of the old answer.
it.each<{ name: string; barrels: Load<string[]>; seen: string[] }>([
  { name: 'the first load runs', barrels: { ...stand, loading: true }, seen: ['Busy'] },
  { name: 'the first load failed', barrels: { ...stand, error }, seen: ['Failed to load', 'Retry'] },
  {
    name: 'the first load failed for want of a network',
    barrels: { ...stand, error: new Error('Network Error') },
    seen: ['Failed to load', 'No internet connection', 'Retry'],
  },
  { name: 'there is nothing', barrels: { ...found, result: [] }, seen: ['No barrels'] },
  { name: 'it loads again', barrels: { ...found, loading: true }, seen: ['Barrel 7'] },
  { name: 'it could not be loaded again', barrels: { ...found, error }, seen: ['Failed to load', 'Retry', 'Barrel 7'] },
  {
    name: 'what is there answers another question',
    barrels: { ...found, error, isCurrent: false },
    seen: ['Failed to load', 'Retry'],
  },
])('shows how the load stands, and always the way back: $name', ({ barrels, seen }) => {
  show(barrels)
  expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy()
  // The filter keeps this order, so `seen` has to follow it and not the order on the screen. The
  // raw error message is in the list although no case expects it, which proves that it is not
  // shown.
  const texts = ['Busy', 'Failed to load', error.message, 'No internet connection', 'Retry', 'No barrels', 'Barrel 7']
  expect(texts.filter(text => screen.queryByText(text))).toEqual(seen)
  const retry = screen.queryByText('Retry')
  if (retry) fireEvent.click(retry)
  expect(load).toHaveBeenCalledTimes(retry ? 1 : 0)
  // The mock is shared by the cases. Without this, the second case with a retry button would count
  // two calls.
  load.mockClear()
})
