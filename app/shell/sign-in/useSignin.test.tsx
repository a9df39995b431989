/*
 * Runs the sign-in hook with a replaced `fetch` and a fake clock, so that half a minute of retries
 * passes in an instant. Each test puts its own `fetch` in place first, since signIn sends the
 * request at once, and then checks the state in which the hook ends.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, renderHook, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { deviceStore } from '@/app/core/session'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { connectHttpService } from '@/client/http'
import { useSignin } from './useSignin'

beforeEach(() => {
  vi.useFakeTimers()
  connectHttpService({
    baseUrl: 'http://server',
    version: 'test',
    keyValueStore: deviceStore,
    onTokenRenewed() {},
    onSessionClosed() {},
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={new QueryClient()}>
    <AroundSheets>{children}</AroundSheets>
  </QueryClientProvider>
)

async function signIn() {
  const { result } = renderHook(useSignin, { wrapper })
  act(() => result.current.signin({ email: 'driver@tapro.example', password: 'cocoa-demo' }))
  // Longer than the 25 seconds after which the hook starts no more retries. The async variant lets
  // promises settle between the timers, which each retry depends on.
  await act(() => vi.advanceTimersByTimeAsync(31_000))
  return result.current
}

it('gives up after half a minute on a line that neither answers nor breaks', async () => {
  // Settles only through the abort signal, so the request ends only if the client itself cancels
  // it.
  const never = ({ signal }: RequestInit) =>
    new Promise<Response>((_, reject) => signal?.addEventListener('abort', () => reject(new Error('Aborted'))))
  vi.stubGlobal('fetch', (_url: string, request: RequestInit) => never(request))
  expect(await signIn()).toMatchObject({ isSigningIn: false, isRefused: false })
  expect(screen.getByText('No internet connection')).toBeTruthy()
})

it('asks a server that has too many requests only once, and does not blame the password', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const request = vi.fn(async () => new Response('', { status: 429 }))
  vi.stubGlobal('fetch', request)
  expect(await signIn()).toMatchObject({ isSigningIn: false, isRefused: false })
  // Five retries with pauses of 500 ms would fit into the 31 seconds, so a single call shows that
  // none was made.
  expect(request).toHaveBeenCalledOnce()
})
