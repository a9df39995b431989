import { NavigationContainer } from '@react-navigation/native'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { getTripStartedAt } from '@/app/core/session/trip'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager, okAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { registerActiveGrower } from '@/domain/registry/testing'
import { FarmerScreen } from './FarmerScreen'

vi.mock('@/app/core/session/trip', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/core/session/trip')>()),
  getTripStartedAt: vi.fn(),
}))

vi.mock('@/app/core/store', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/core/store')>()),
  selectUserId: () => contexts.driver.userId,
}))

let day: CollectionDay
beforeEach(async () => {
  day = new CollectionDay()
  day.farmerId = (await registerActiveGrower()).id
})
afterEach(cleanup)

const loadCar = async () => {
  const barrel = await day.registerBarrel()
  day.signIn('driver')
  await barrel.pickUpFromPickupZone()._unwrapOrThrow()
}
const returnDirty = async (hoursAgo: number) => {
  const barrel = await day.handBarrelToFarmer()
  await barrel.pickUpFromFarmer({ farmerId: day.farmerId, contentsStatus: 'dirty' })._unwrapOrThrow()
  day.passHours(hoursAgo)
}
const collect = () => day.collect([50])
const sign = async () => day.sign(await collect())

const ACTIONS = ['Deliver Barrels', 'Pick Up Barrels', 'Generate GRN', 'View GRN']
const BADGE = 'GRN signed and printed'

it.each<[string, () => Promise<unknown>, tripBegan: number | undefined, seen: string[], question?: string]>([
  ['nothing is to be done', async () => {}, 0, []],
  ['the car holds an empty barrel', loadCar, 0, ['Deliver Barrels']],
  ['the car holds a barrel that is hardly dirty', () => returnDirty(7.9), 0, ['Deliver Barrels']],
  ['the car holds a barrel that has been dirty for too long', () => returnDirty(8), 0, []],
  ['a barrel stands there', () => day.handBarrelToFarmer(), 0, ['Pick Up Barrels'], 'Are you leaving this farmer?'],
  ['a harvest waits for its note', collect, 0, ['Generate GRN'], 'GRN was not signed'],
  ['a note was signed on this trip', sign, -1, ['View GRN', BADGE]],
  ['a note was signed as the trip began', sign, 0, ['View GRN']],
  ['a note was signed, and there is no trip', sign, undefined, ['View GRN']],
])('shows what can be done at a farmer when %s', async (_, arrange, tripBegan, seen, question) => {
  await arrange()
  const startedAt =
    tripBegan === undefined
      ? undefined
      : entityManager().eventContextProvider.getCurrentDateTime().plus({ minutes: tripBegan })
  vi.mocked(getTripStartedAt).mockReturnValue(okAsync(startedAt))
  render(
    <Surroundings>
      <OverlayHost>
        <NavigationContainer>
          <PlainStack.Navigator>
            <PlainStack.Screen name="farmer" component={FarmerScreen} initialParams={{ farmerId: day.farmerId }} />
          </PlainStack.Navigator>
        </NavigationContainer>
      </OverlayHost>
    </Surroundings>,
  )
  await screen.findByText('Amina Ngo')
  await act(() => new Promise(resolve => setTimeout(resolve, 50)))
  expect([...ACTIONS, BADGE].filter(text => screen.queryByText(text))).toEqual(seen)

  fireEvent.click(screen.getByRole('button', { name: 'Leave Farmer' }))
  expect(screen.queryByRole('alertdialog')?.getAttribute('aria-labelledby')).toBe(
    question ? screen.getByText(question).id : undefined,
  )
})
