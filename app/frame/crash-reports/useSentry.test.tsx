/*
 * Checks where a captured report goes: to the console until a sender is set, and to that sender
 * afterwards. The hook runs inside a real store, because it reads the state through react-redux.
 * The order of the tests matters, since the second one sets a sender and does not remove it.
 */
import { configureStore } from '@reduxjs/toolkit'
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { Provider } from 'react-redux'
import { expect, it, vi } from 'vitest'
import { rootReducer } from '@/app/core/store/rootState'
import { sendCrashReports } from '@/app/platform/crashReports'
import { useSentry } from './useSentry'

/**
 * No action is dispatched, so the reducer's initial state is what makes user and navigation empty
 * objects in the sent report.
 */
const store = configureStore({ reducer: rootReducer })
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>
const openReports = () => renderHook(() => useSentry('GrnPrintScreen'), { wrapper }).result.current

it('writes to the console while the environment names no address', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue(undefined)
  const log = vi.spyOn(console, 'log').mockReturnValue(undefined)
  const { capture } = openReports()
  const failure = new Error('No paper')
  capture(failure, { level: 'warning' })
  capture('No printer', { level: 'fatal' })
  capture('Printed late', { section: 'print' })
  // The Error and the text with a level go to console.error, the text without a level to
  // console.log. The Error is written alone, without its options.
  expect(error.mock.calls).toEqual([[failure], ['No printer', { level: 'fatal' }]])
  expect(log.mock.calls).toEqual([['Printed late', { section: 'print' }]])
})

it('sends what happened and where, but no pictures', () => {
  const send = vi.fn()
  sendCrashReports(send)
  // The prefix has 22 characters and 5000 follow, which gives the 5022 in the expected note. The
  // report names the length in place of the picture.
  const signature = `data:image/png;base64,${'A'.repeat(5_000)}`
  openReports().capture('Sync conflicts', { level: 'warning', conflicts: ['Barrel:1 gone'], note: { signature } })
  expect(send).toHaveBeenCalledWith({
    value: 'Sync conflicts',
    level: 'warning',
    user: {},
    contexts: {
      context: {
        context: 'GrnPrintScreen',
        conflicts: ['Barrel:1 gone'],
        note: { signature: '(5022 characters)' },
      },
      navigation: {},
    },
  })
})
