/*
 * Taps a simulated tag on the inspect screen and checks when the next tap is read: not while a
 * reset runs or its failure is on show, but again once that is over. `hold` taps the tag and
 * `reset` goes from the tap to the confirmed question. `resetToEmpty` is replaced for one failing
 * and one slow reset.
 */
import { NavigationContainer } from '@react-navigation/native'
import { render, screen } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { press } from '@/app/kit/testing/press'
import { simulatedNfc } from '@/app/platform/simulated/nfc'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { Barrel, BarrelId } from '@/domain/collection'
import { asyncResult, errAsync, sleep } from '@/domain/kernel'
import { NfcInspectScreen } from './NfcInspectScreen'

beforeAll(() => startClient('hub-supervisor', 'driver'))

it('reads on when a reset has ended, or when people have read that it failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const content = { barrelType: 'standard', labelNumber: '000001', isRfidTagReady: true } as const
  const [barrel] = await Barrel.register(BarrelId.generate(), content)._unwrapOrThrow()
  // After the pick-up the barrel is no longer both empty and available, which is what brings up
  // the reset button.
  await barrel.pickUpFromPickupZone()._unwrapOrThrow()
  render(
    <AroundSheets>
      <NavigationContainer>
        <PlainStack.Navigator>
          <PlainStack.Screen name="inspect" component={NfcInspectScreen} />
        </PlainStack.Navigator>
      </NavigationContainer>
    </AroundSheets>,
  )
  // With a limit of 100 ms the tap comes back as missed if no reader takes it in that time.
  const hold = (withinMs?: number) => simulatedNfc.tap(tagOf({ type: 'B', payload: { barrelId: barrel.id } }), withinMs)
  const reset = async () => {
    expect(await hold()).toBe('taken')
    await press('Reset Barrel')
    await press('Yes')
  }

  const resetToEmpty = vi
    .spyOn(Barrel.prototype, 'resetToEmpty')
    .mockReturnValueOnce(errAsync(new Error('No room left')))
  await reset()
  await screen.findByText('Could not reset the barrel')
  expect(await hold(100)).toBe('missed')
  // Closing the message is what lets the reader start again.
  await press('Ok')

  // The replacement counts for one call, so the inner `this.resetToEmpty()` runs the real method
  // after 300 ms. It has to be a plain function, since an arrow function would not get the barrel
  // as `this`.
  resetToEmpty.mockImplementationOnce(function (this: Barrel) {
    return asyncResult(() => sleep(300).then(() => this.resetToEmpty()))
  })
  await reset()
  // These 100 ms end well within the 300 ms of the reset, so the tag must still be ignored.
  expect(await hold(100)).toBe('missed')
  await vi.waitFor(() => expect(barrel.locationStatus).toBe('available'))
  await hold()
  await press('Close')
  expect(screen.queryByRole('button', { name: 'Reset Barrel' })).toBeNull()
})
