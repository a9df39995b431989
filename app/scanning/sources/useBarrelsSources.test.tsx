import { renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import type { Barrel } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { errAsync, okAsync } from '@/domain/kernel'
import { useBarrelsSources } from './useBarrelsSources'
import { BarrelsSourceContext } from './vocabulary'

const getFacilityUsers = vi.hoisted(() => vi.fn())
vi.mock('@/client', async importOriginal => ({
  ...(await importOriginal<typeof import('@/client')>()),
  useSdk: () => ({ client: { getFacilityUsers } }),
}))

it('shows contents together as the screen asks, and keeps what is shown while the barrels load', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  getFacilityUsers.mockReturnValueOnce(errAsync(new Error('The store is closed'))).mockReturnValue(okAsync({}))
  const day = new CollectionDay()
  const [empty, dirty] = [await day.handBarrelToFarmer(), await day.handBarrelToFarmer()]
  dirty.contentsStatus = 'dirty'
  const sources = renderHook(
    ({ barrels }: { barrels?: Barrel[] }) =>
      useBarrelsSources({
        barrels,
        contentStatusGroups: { empty: 'empty', dirty: 'empty' },
        context: BarrelsSourceContext.BarrelsAtFarmer,
      }),
    { wrapper: Surroundings, initialProps: { barrels: [empty, dirty] as Barrel[] | undefined } },
  )
  const counts = () => [...sources.result.current.barrelSourceSets].map(([view, set]) => [view, set.barrelsCount])

  await waitFor(() => expect(sources.result.current.error?.message).toBe('The store is closed'))
  sources.result.current.load()
  await waitFor(() => expect(counts()).toEqual([['empty', 2]]))

  sources.rerender({ barrels: undefined })
  expect(counts()).toEqual([['empty', 2]])
  sources.rerender({ barrels: [] })
  await waitFor(() => expect(counts()).toEqual([]))
  expect(getFacilityUsers).toHaveBeenCalledTimes(2)
})
