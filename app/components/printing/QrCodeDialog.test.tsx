/*
 * Drives the dialog against a simulated handset and checks what was printed and which toasts were
 * shown. The cases run in one opened dialog, one after another, so the toast count at the end
 * covers them all.
 */
import { configureStore } from '@reduxjs/toolkit'
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { useEffect } from 'react'
import { Provider } from 'react-redux'
import { expect, it, vi } from 'vitest'
import { rootReducer } from '@/app/core/store/rootState'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { toasts } from '@/app/kit/toasts'
import { simulatedHandset } from '@/app/platform/simulated/handset'
import { QrCodeDialog, useQrCodeDialogController } from './QrCodeDialog'

const { printer, permissions, alerts } = simulatedHandset

function Screen() {
  const controller = useQrCodeDialogController()
  const { open } = controller
  // `void` keeps the result of `open` from being taken for the clean-up of the effect.
  useEffect(() => void open({ title: 'Batch QR Code', payload: 'Batch:1', caption: 'KUM-BAT-07' }), [open])
  return <QrCodeDialog controller={controller} />
}

it('prints once at a time, and tells why nothing was printed', async () => {
  render(
    <Provider store={configureStore({ reducer: rootReducer })}>
      <Surroundings>
        <OverlayHost>
          <Screen />
        </OverlayHost>
      </Surroundings>
    </Provider>,
  )
  const show = vi.spyOn(toasts, 'show')
  // Clicks twice without a pause, as an impatient user would, then waits until the button is no
  // longer busy. The second click must not print again.
  const press = async () => {
    const button = await screen.findByRole('button', { name: 'Print' })
    fireEvent.click(button)
    fireEvent.click(button)
    await waitFor(() => expect(button.getAttribute('aria-busy')).not.toBe('true'))
  }

  await press()
  expect(printer.current().printed).toHaveLength(1)
  expect(show).not.toHaveBeenCalled()

  printer.change({ nextFailure: 'The printer does not answer' })
  await press()
  expect(show).toHaveBeenLastCalledWith('Could not print: The printer does not answer', 'danger')

  // A plain refusal is told by a toast that names the permission, not by the general one about
  // printing.
  permissions.answerBluetooth('denied')
  await press()
  expect(show).toHaveBeenLastCalledWith('Allow Bluetooth to print on the facility printer', 'danger')

  permissions.answerBluetooth('blocked')
  // Not awaited yet: the button stays busy until the alert is answered, so waiting here would
  // block the test.
  const pressing = press()
  await vi.waitFor(() => expect(alerts.press('Cancel')).toBe(true))
  await pressing
  // Still the two toasts from before: the alert has already told the user about the blocked
  // permission.
  expect(show).toHaveBeenCalledTimes(2)
})
