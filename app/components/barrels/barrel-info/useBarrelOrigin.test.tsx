import { renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { CollectionDay } from '@/domain/collection/testing'
import { errAsync, NotFound, okAsync, RuntimeError } from '@/domain/kernel'
import type { Farm, Farmer } from '@/domain/registry'
import { useBarrelOrigin } from './useBarrelOrigin'

const getFacilityUser = vi.fn()
vi.mock('@/client', async importOriginal => ({
  ...(await importOriginal<typeof import('@/client')>()),
  useSdk: () => ({ client: { getFacilityUser } }),
}))

it.each([
  { what: 'a driver of another facility', error: new NotFound('User not found'), reports: 0 },
  { what: 'a store that can’t be read', error: new RuntimeError('disk I/O error'), reports: 1 },
])('shows what is known without $what, and reports only a fault', async ({ error, reports }) => {
  const report = vi.spyOn(console, 'error').mockReturnValue().mockClear()
  const [barrel] = (await new CollectionDay().fillBarrels(50)).exportArray()
  if (!barrel) throw new Error('No barrel was filled')
  vi.spyOn(barrel, 'getHarvestFarmer').mockReturnValue(okAsync({} as Farmer))
  vi.spyOn(barrel, 'getHarvestFarm').mockReturnValue(okAsync({} as Farm))
  getFacilityUser.mockReturnValue(errAsync(error))

  const { result } = renderHook(() => useBarrelOrigin(barrel), { wrapper: Surroundings })
  expect(result.current.isLoading).toBe(true)
  await waitFor(() => expect(result.current.isLoading).toBe(false))
  expect(result.current).toMatchObject({ error })
  expect(result.current.farmer).toBeUndefined()
  expect(report).toHaveBeenCalledTimes(reports)
})
