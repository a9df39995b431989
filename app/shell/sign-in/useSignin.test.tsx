import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, renderHook, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { deviceStore } from '@/app/core/session'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { connectHttpService } from '@/client/http'
import { useSignin } from './useSignin'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={new QueryClient()}>
    <AroundSheets>{children}</AroundSheets>
  </QueryClientProvider>
)

it('gives up after half a minute on a line that neither answers nor breaks', async () => {
  vi.useFakeTimers()
  const never = ({ signal }: RequestInit) =>
    new Promise<Response>((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Aborted'))))
  vi.stubGlobal('fetch', (_url: string, request: RequestInit) => never(request))
  connectHttpService({
    baseUrl: 'http://server',
    version: 'test',
    keyValueStore: deviceStore,
    onTokenRenewed() {},
    onSessionClosed() {},
  })

  const { result } = renderHook(useSignin, { wrapper })
  act(() => result.current.signin({ email: 'driver@tapro.example', password: 'cocoa-demo' }))
  await act(() => vi.advanceTimersByTimeAsync(31_000))
  expect(screen.getByText('No internet connection')).toBeTruthy()
  expect(result.current).toMatchObject({ isSigningIn: false, isRefused: false })
})
