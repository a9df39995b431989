import { renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import * as routes from '@/app/core/routes'
import { setActiveRole, store } from '@/app/core/store'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { useViewBatchDetails } from './useViewBatchDetails'

vi.mock('@/app/core/routes', async importOriginal => ({
  ...(await importOriginal<typeof routes>()),
  navigate: vi.fn(),
}))

it('leads to a batch once the sheet is closed, and only who works at the hub now', async () => {
  const steps: string[] = []
  vi.mocked(routes.navigate).mockImplementation(name => void steps.push(name))
  const linkAs = (role: string) => {
    store.dispatch(setActiveRole(role))
    return renderHook(() => useViewBatchDetails(() => steps.push('closed')), { wrapper: Surroundings }).result.current
  }
  expect(linkAs('driver')).toBeUndefined()
  await linkAs('hub-operator')?.('batch')
  expect(steps).toEqual(['closed', 'hubBatchDetails'])
})
