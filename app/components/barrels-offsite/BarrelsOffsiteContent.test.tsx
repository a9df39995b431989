import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { CollectionDay } from '@/domain/collection/testing'
import { EntityId, entityManager, errAsync, okAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { registerGrower } from '@/domain/registry/testing'
import { BarrelsOffsiteContent } from './BarrelsOffsiteContent'

afterEach(cleanup)

const users = { [contexts.driver.userId]: { name: { first: 'Kofi', last: 'Mensah' } } }

vi.mock('@/client', async importOriginal => ({
  ...(await importOriginal<typeof import('@/client')>()),
  useSdk: () => ({ client: { em: entityManager(), getFacilityUsers: () => okAsync(users) } }),
}))
vi.mock('@/app/frame/guard', () => ({
  useScreenGuard: () => ({ ScreenGuardUI: ({ children }: { children: ReactNode }) => children }),
}))

it('tells who has the barrels, also when the first load failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const day = new CollectionDay()
  day.signIn('field-agent')
  const farmer = await registerGrower()
  day.farmerId = farmer.id
  await day.handBarrelToFarmer()
  await day.handBarrelToFarmer()
  day.farmerId = EntityId().generate()
  await day.handBarrelToFarmer()
  for (const barrel of [await day.registerBarrel(), await day.registerBarrel()]) {
    day.signIn('driver')
    await barrel.pickUpFromPickupZone()._unwrapOrThrow()
  }

  vi.spyOn(entityManager(), 'findFields').mockReturnValueOnce(errAsync(new Error('The store is closed')))
  render(<BarrelsOffsiteContent />, { wrapper: Surroundings })
  fireEvent.click(await screen.findByText('Retry'))
  await screen.findByText('5 Barrels Off Site')
  const cards = () => screen.getAllByRole('button').map(({ textContent }) => textContent.replace(/\P{ASCII}/gu, ''))
  expect(cards().filter(text => /^\d/.test(text))).toEqual([
    '2At a FarmerAmina Ngo',
    '2In TransitKofi Mensah',
    '1At a Farmer',
  ])

  fireEvent.click(screen.getByRole('radio', { name: 'In Transit' }))
  await screen.findByText('2 barrels in transit')
  expect(screen.queryByText('Amina Ngo')).toBeNull()
})
