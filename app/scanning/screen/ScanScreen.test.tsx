/*
 * Runs a pickup screen built from `useScanning` and `ScanScreen` with simulated tags and a
 * simulated position. `openWith` registers three barrels, renders the screen and taps as many of
 * them as a test wants listed. The tests then confirm, tap again or navigate, and judge by the
 * sheets shown and by where the barrels are afterwards.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { useSdkCount } from '@/app/frame/queries'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { press } from '@/app/kit/testing/press'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { simulatedNfc } from '@/app/platform/simulated/nfc'
import { simulatedPosition } from '@/app/platform/simulated/position'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { Barrel, BarrelId } from '@/domain/collection'
import { okAsync } from '@/domain/kernel'
import { ScanScreen } from './ScanScreen'
import { useScanning } from './useScanning'

beforeAll(() => {
  startClient('driver', 'warehouse-operator')
  simulatedPosition.moveTo()
})

afterEach(cleanup)

/**
 * Counts on across the tests, so that no two barrels of this file share a label.
 */
let registered = 0
const registerBarrel = async (): Promise<Barrel> => {
  const labelNumber = String(++registered).padStart(6, '0')
  const content = { barrelType: 'standard', labelNumber, isRfidTagReady: true } as const
  const [barrel] = await Barrel.register(BarrelId.generate(), content)._unwrapOrThrow()
  return barrel
}

const pickUp = (barrel: Barrel) => barrel.pickUpFromPickupZone()
const ask = vi.fn(() => okAsync())

function PickupScreen() {
  const scan = useScanning({
    isOnline: false,
    load: useSdkCount(Barrel, { query: { locationStatus: 'available' } }),
    // The check runs the same pickup as the confirmation, but on what `pretend()` gives, while
    // `submit` below gets the action for the listed barrels.
    accept: barrel => pickUp(barrel.pretend()),
    ask,
    onSubmitted: () => {},
  })
  return (
    <ScanScreen scan={scan} title="Pick up" confirmLabel="Confirm" onConfirm={() => scan.submit(pickUp)}>
      {count => <Text>{scan.leftOf(count)} left</Text>}
    </ScanScreen>
  )
}

const navigation = createNavigationContainerRef<{ pickup: undefined; inspect: undefined }>()

/** Three barrels in the pickup zone, of which the first ones are listed. */
const openWith = async ({ listed }: { listed: number }) => {
  const barrels = [await registerBarrel(), await registerBarrel(), await registerBarrel()]
  render(
    <Surroundings>
      <OverlayHost>
        <NavigationContainer ref={navigation}>
          <PlainStack.Navigator>
            <PlainStack.Screen name="pickup" component={PickupScreen} />
            <PlainStack.Screen name="inspect">{() => null}</PlainStack.Screen>
          </PlainStack.Navigator>
        </NavigationContainer>
      </OverlayHost>
    </Surroundings>,
  )
  // The text above the list is drawn from the loaded answer, so no tag is tapped before that is
  // there.
  await screen.findByText(/ left$/)
  for (const barrel of barrels.slice(0, listed)) {
    // Waiting for the label before the next tap keeps the barrels in a known order and the taps
    // apart.
    await tap(barrel)
    await screen.findAllByText(barrel.labelNumber)
  }
  return barrels as [Barrel, Barrel, Barrel]
}

const tap = ({ id }: Barrel) => simulatedNfc.tap(tagOf({ type: 'B', payload: { barrelId: id } }))
const placesOf = (barrels: Barrel[]) => barrels.map(({ location }) => location.type)

it('names the barrel that spoils a list, and lets it be taken off', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const barrels = await openWith({ listed: 3 })
  const [, bad] = barrels
  // It is damaged only after it was listed, so the check at the scan has passed and the refusal
  // comes with the confirmation.
  await bad.markBarrelDamaged()._unwrapOrThrow()

  await press('Confirm')
  await screen.findByText('Could not save: the barrel is damaged, take another one')
  const sheet = await screen.findByRole('dialog', { name: 'Barrel cannot be scanned now' })
  expect(sheet.textContent).toContain(bad.labelNumber)
  expect(sheet.textContent).toContain('The barrel is damaged, take another one')
  // One refused barrel holds back the whole list: the other two could have been picked up, but
  // stay as well.
  expect(placesOf(barrels)).toEqual(['facility', 'facility', 'facility'])
  fireEvent.keyDown(document, { key: 'Escape' })
  await press('Unscan')
  await screen.findByText('2 barrels')

  await press('Confirm')
  // The first and third barrels move, and the one taken off stays where it was.
  await vi.waitFor(() => expect(placesOf(barrels)).toEqual(['transit', 'facility', 'transit']))
})

it('asks and tells nothing behind the overlay of a write', async () => {
  // Without a position the write waits under its overlay, which gives the test time to tap behind
  // it.
  simulatedPosition.lose()
  const barrels = await openWith({ listed: 1 })
  const [listed, another, refused] = barrels
  await refused.markBarrelDamaged()._unwrapOrThrow()
  ask.mockClear()
  await press('Confirm')
  await screen.findByRole('dialog', { name: 'Finding satellites...' })

  // These taps would otherwise raise the question about a listed barrel, a new entry and a
  // refusal. The overlay has to remain the only dialog, and `ask` uncalled.
  for (const barrel of [listed, another, refused, listed]) await tap(barrel)
  expect([screen.getAllByRole('dialog').length, ask.mock.calls]).toEqual([1, []])
  simulatedPosition.moveTo()
  // The second barrel is sound but stays too, since a tap during the write must not add to it.
  await vi.waitFor(() => expect(placesOf(barrels)).toEqual(['transit', 'facility', 'facility']))
})

it('takes no barrel off the list for a thumb that was on its way when the question came up', async () => {
  const [listed] = await openWith({ listed: 1 })
  // The second round shows that the protection starts anew whenever the question opens, not just
  // the first time.
  for (const time of ['first', 'second']) {
    await tap(listed)
    const unscan = await screen.findByRole('button', { name: 'Unscan' })
    // Clicks the moment the button is found, as a thumb already on its way would. The barrel has
    // to stay listed.
    fireEvent.click(unscan)
    expect(screen.queryByText('1 barrel'), time).not.toBeNull()
    await press('Keep it scanned')
    await vi.waitFor(() => expect(screen.queryByRole('button', { name: 'Unscan' }), time).toBeNull())
  }
  await tap(listed)
  // The same button does work for a press that is meant, so the list ends up empty.
  await press('Unscan')
  await screen.findByText('0 barrels')
})

it('shows no barrel of the last list to whoever comes back from another screen', async () => {
  const [{ labelNumber }] = await openWith({ listed: 1 })
  act(() => navigation.navigate('inspect'))
  act(() => navigation.goBack())
  await screen.findByText('0 barrels')
  expect(screen.queryByText(labelNumber)).toBeNull()
})
