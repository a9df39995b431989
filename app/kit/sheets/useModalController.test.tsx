/*
 * Checks the controller through its hook alone, with no sheet drawn: who gets which answer, and
 * when the data goes. The fake clock holds back the clearing timer, so a test can look at the
 * state between an answer and the clearing.
 */
import { act, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { afterSheetClose, useModalController } from './useModalController'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `result.current` is replaced at each drawing, so the tests read it anew instead of keeping its
 * fields.
 */
const render = () => renderHook(() => useModalController<string>()).result

/**
 * The promise is stored rather than returned from the callback, because `act` would wait for a
 * returned one, and it settles only with a later answer.
 */
const open = (controller: ReturnType<typeof render>, data: string) => {
  const opened: { answer?: Promise<string | undefined> } = {}
  act(() => {
    opened.answer = controller.current.open(data)
  })
  return opened
}

it('answers an opening once, and clears its data one turn later', async () => {
  const controller = render()
  const { answer } = open(controller, 'barrel 1')
  expect(controller.current).toMatchObject({ isOpen: true, data: 'barrel 1' })

  act(() => controller.current.resolve('keep'))
  // The first answer has already emptied the receiver, so "unscan" reaches nobody.
  act(() => controller.current.resolve('unscan'))
  expect(await answer).toBe('keep')
  expect(controller.current).toMatchObject({ isOpen: false, data: 'barrel 1' })

  act(() => {
    vi.runAllTimers()
  })
  expect(controller.current.data).toBeUndefined()
})

it('answers an opening with nothing when another one replaces it', async () => {
  const controller = render()
  const first = open(controller, 'barrel 1')
  const second = open(controller, 'barrel 2')
  expect(await first.answer).toBeUndefined()

  act(() => controller.current.resolve('keep'))
  expect(await second.answer).toBe('keep')
})

// The answer starts a timer that clears the data, and `open` has to cancel it. Otherwise running
// the timers would wipe out "barrel 2".
it('keeps the new data when it opens again right after an answer', () => {
  const controller = render()
  open(controller, 'barrel 1')
  act(() => {
    controller.current.resolve('keep')
    void controller.current.open('barrel 2')
  })
  act(() => {
    vi.runAllTimers()
  })
  expect(controller.current).toMatchObject({ isOpen: true, data: 'barrel 2' })
})

it('gives a closed sheet 20 ms', async () => {
  const closed = vi.fn()
  void afterSheetClose().then(closed)
  await vi.advanceTimersByTimeAsync(19)
  expect(closed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(closed).toHaveBeenCalled()
})
