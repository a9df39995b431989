/*
 * Renders the real overlay host around a small screen and checks it from outside, through roles,
 * texts and the document order. One test covers the stacking of a dialog and a sheet, the other
 * how long a message stays. Each calls `show` before it touches the screen.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { Text } from 'react-native'
import { afterEach, expect, it, vi } from 'vitest'
import { CustomButton } from './buttons'
import { DialogModal } from './dialogs'
import { OverlayHost } from './OverlayHost'
import { BottomSheet, SheetHeader } from './sheets'
import { Surroundings } from './testing/Surroundings'
import { toasts } from './toasts'

// Real timers come back even if a test fails halfway, so fake ones can't stall the next test.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

function Screen() {
  const [isAsking, setIsAsking] = useState(false)
  const [isSheetOpen, setIsSheetOpen] = useState(false)
  return (
    <>
      <CustomButton label="Open both" onPress={() => setIsAsking(true)} />
      <DialogModal visible={isAsking} title="Leave?" onCancel={() => setIsAsking(false)} />
      <BottomSheet isOpen={isSheetOpen} onBack={() => setIsSheetOpen(false)}>
        <SheetHeader title="Barrel" />
      </BottomSheet>
      <Text onPress={() => setIsSheetOpen(true)}>Scan</Text>
    </>
  )
}

const show = () =>
  render(
    <Surroundings>
      <OverlayHost>
        <Screen />
      </OverlayHost>
    </Surroundings>,
  )

const pressBack = () => fireEvent.keyDown(document, { key: 'Escape' })
/**
 * Whatever comes later in the document counts as above.
 */
const isAbove = (upper: Element, lower: Element) =>
  Boolean(lower.compareDocumentPosition(upper) & Node.DOCUMENT_POSITION_FOLLOWING)

it('keeps a dialog above a sheet that opens later, and back closes the upper one first', () => {
  show()
  fireEvent.click(screen.getByText('Open both'))
  fireEvent.click(screen.getByText('Scan'))
  const dialog = screen.getByRole('alertdialog', { name: 'Leave?' })
  // `hidden` lets the query find the sheet even when the dialog over it takes it out of the
  // accessibility tree.
  const sheet = screen.getByRole('dialog', { name: 'Barrel', hidden: true })
  expect(isAbove(dialog, sheet)).toBe(true)
  expect(sheet.closest('[inert]')).not.toBeNull()

  pressBack()
  expect(screen.queryByRole('alertdialog')).toBeNull()
  expect(sheet.closest('[inert]')).toBeNull()
  pressBack()
  expect(screen.queryByRole('dialog')).toBeNull()
})

it('shows a message for three seconds, and never twice at a time', () => {
  vi.useFakeTimers()
  show()
  act(() => toasts.show('Saved'))
  act(() => void vi.advanceTimersByTime(2000))
  act(() => toasts.show('Saved'))
  // The second call at 2000 ms starts the three seconds anew: 4999 ms after the first call the
  // text still stands, once, and it goes one millisecond later.
  act(() => void vi.advanceTimersByTime(2999))
  expect(screen.getAllByText('Saved')).toHaveLength(1)
  act(() => void vi.advanceTimersByTime(1))
  expect(screen.queryByText('Saved')).toBeNull()
})
