/*
 * Runs `usePrinter` against the simulated handset with a real store, covering the choice of a
 * printer, Bluetooth being off and refused permissions. Each run gets its own store, while the
 * handset is shared and has to be reset before each test. Results are read from what the handset
 * recorded: printed texts, pressed alerts and opened settings.
 */
import { configureStore } from '@reduxjs/toolkit'
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { Provider } from 'react-redux'
import { beforeEach, expect, it, vi } from 'vitest'
import { selectDeviceForPrinting } from '@/app/core/store'
import { rootReducer } from '@/app/core/store/rootState'
import { simulatedHandset } from '@/app/platform/simulated/handset'
import type { NearbyPrinter } from '@/app/platform/simulated/printer'
import { AccessDenied, NotFound } from '@/domain/kernel'
import { BluetoothPermissionBlocked } from './bluetoothPermission'
import { usePrinter } from './usePrinter'

const { printer, permissions, alerts } = simulatedHandset
const [paired, other] = printer.current().devices as [NearbyPrinter, NearbyPrinter]

/**
 * A new store has no chosen printer, so the first print has to look for one.
 */
const startAnew = () => {
  const store = configureStore({ reducer: rootReducer })
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>
  const { result } = renderHook(() => usePrinter(), { wrapper })
  return { print: result.current.printLabel, chosen: () => selectDeviceForPrinting(store.getState()) }
}

beforeEach(() => {
  printer.change({ isBluetoothOn: true, mayTurnOn: true, devices: [paired, other], printed: [], delayMs: 0 })
  permissions.change({ androidApiLevel: 35, answers: {}, asked: [], settingsOpened: 0 })
})

it('turns Bluetooth on, prints on the first paired printer and stays with it', async () => {
  printer.change({ isBluetoothOn: false })
  const { print, chosen } = startAnew()
  expect((await print('^XA^XZ')).isOk()).toBe(true)
  expect(printer.current().printed).toMatchObject([{ address: paired.address, text: '^XA^XZ' }])
  expect(chosen()).toMatchObject({ address: paired.address, name: paired.name })

  // Now the other printer is the paired one. Printing still goes to the first, because the
  // remembered choice is used without asking for paired devices again.
  printer.change({
    devices: [
      { ...other, isPaired: true },
      { ...paired, isPaired: false },
    ],
  })
  expect((await print('again')).isOk()).toBe(true)
  expect(printer.current().printed.at(-1)).toMatchObject({ address: paired.address })

  // With a printer remembered, the search that turns Bluetooth on is skipped, so this print fails
  // although `mayTurnOn` is still true.
  printer.change({ isBluetoothOn: false })
  expect(await print('^XA^XZ')).toMatchObject({ error: { message: 'Bluetooth is off' } })
})

it('remembers no printer when none is paired', async () => {
  printer.change({ devices: [other] })
  const { print, chosen } = startAnew()
  const { error } = (await print('^XA^XZ')) as { error?: Error }
  expect(error).toBeInstanceOf(NotFound)
  expect(error).toMatchObject({ message: 'No printer is paired with this device' })
  expect(chosen()).toBeNull()
})

it('offers the settings when Bluetooth is blocked, and fails all the same', async () => {
  permissions.change({ answers: { BLUETOOTH_CONNECT: 'blocked' } })
  // The count of opened settings is not reset between the rounds, so the round that expects 0 has
  // to come first.
  for (const [button, settingsOpened] of [
    ['Cancel', 0],
    ['Open Settings', 1],
  ] as const) {
    // Not awaited here: the alert must be answered before the outcome is checked.
    const printing = startAnew().print('^XA^XZ')
    // Pressing is retried until the alert is up and has the button.
    await vi.waitFor(() => expect(alerts.press(button)).toBe(true))
    expect((await printing)._unsafeUnwrapErr()).toBeInstanceOf(BluetoothPermissionBlocked)
    expect(permissions.current().settingsOpened).toBe(settingsOpened)
  }
})

it('shows no alert when Bluetooth was refused this time', async () => {
  // A plain denial gives `AccessDenied`, not the blocked error, and so leads to no alert.
  permissions.change({ answers: { BLUETOOTH_SCAN: 'denied' } })
  const error = (await startAnew().print('^XA^XZ'))._unsafeUnwrapErr()
  expect(error).toBeInstanceOf(AccessDenied)
  expect(error).toMatchObject({ message: 'Bluetooth permission was not granted' })
  expect(alerts.current()).toBeUndefined()
})
