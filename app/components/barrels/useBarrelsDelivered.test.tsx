import { renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { getTripStartedAt } from '@/app/core/session/trip'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager, okAsync } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { useBarrelsDelivered } from './useBarrelsDelivered'

vi.mock('@/app/core/session/trip', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/core/session/trip')>()),
  getTripStartedAt: vi.fn(),
}))
vi.mock('@/app/core/store', async importOriginal => ({
  ...(await importOriginal<typeof import('@/app/core/store')>()),
  selectUserId: () => contexts.driver.userId,
}))

it('counts what was left with farmers since the trip began, and nothing without a trip', async () => {
  const day = new CollectionDay()
  await day.handBarrelToFarmer()
  day.passHours(1)
  const startedAt = entityManager().eventContextProvider.getCurrentDateTime()
  const first = await day.handBarrelToFarmer()
  day.passHours(1)
  await day.fillBarrels(50)
  const taken = await day.handBarrelToFarmer()
  await taken.pickUpFromFarmer({ farmerId: day.farmerId, contentsStatus: 'empty' })._unwrapOrThrow()

  const deliveredSince = async (start: typeof startedAt | undefined) => {
    vi.mocked(getTripStartedAt).mockReturnValue(okAsync(start))
    const { result } = renderHook(() => useBarrelsDelivered({}), { wrapper: Surroundings })
    await waitFor(() => expect(result.current.hasAnswer).toBe(true))
    return result.current.result
  }
  expect(await deliveredSince(startedAt)).toEqual([first])
  expect(await deliveredSince(undefined)).toEqual([])
})
