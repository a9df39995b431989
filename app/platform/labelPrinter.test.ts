/*
 * Drives the printer through a mocked Bluetooth module and a fake clock, so that waits of many
 * seconds pass at once. The tests choose how connecting or writing behaves, and judge by which
 * Bluetooth calls were made. The latest attempt for each address is kept in the module and
 * outlasts a test, so one that never settles would hold up later prints to that address.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { labelPrinter } from './labelPrinter'

const bluetooth = vi.hoisted(() => ({
  isBluetoothEnabled: vi.fn(async () => true),
  cancelDiscovery: vi.fn(async () => true),
  getBondedDevices: vi.fn(),
  connectToDevice: vi.fn(),
  writeToDevice: vi.fn(async () => true),
  disconnectFromDevice: vi.fn(async () => true),
}))
vi.mock('react-native-bluetooth-classic', () => ({ default: bluetooth }))

beforeEach(() => {
  vi.useFakeTimers()
  // Calls counted in an earlier test would break the checks that something was not called.
  vi.clearAllMocks()
  bluetooth.connectToDevice.mockResolvedValue({ address: 'A' })
})
afterEach(() => void vi.useRealTimers())

it('lists label printers before headsets and cars', async () => {
  const device = (name: string, majorClass?: number) => ({
    name,
    address: name,
    id: name,
    deviceClass: majorClass && { majorClass, deviceClass: majorClass },
  })
  // Only the class 0x600 counts as a printer. A device without a class stays among the others,
  // which keep their order.
  bluetooth.getBondedDevices.mockResolvedValue([device('Car', 0x400), device('Printer', 0x600), device('Unknown')])
  expect(await labelPrinter.pairedDevices()).toEqual(
    ['Printer', 'Car', 'Unknown'].map(name => ({ name, address: name })),
  )
})

it('leaves the last bytes of a label time to arrive before it hangs up', async () => {
  // This length gets 500 + 20 000 / 20 = 1500 ms to leave: still connected after 1000 ms, hung up
  // by 2000 ms.
  const printing = labelPrinter.print('A', '^'.repeat(20_000))
  await vi.advanceTimersByTimeAsync(1_000)
  expect(bluetooth.writeToDevice).toHaveBeenCalledWith('A', '^'.repeat(20_000), 'utf-8')
  expect(bluetooth.disconnectFromDevice).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1_000)
  await printing
  expect(bluetooth.disconnectFromDevice).toHaveBeenCalledWith('A')
})

it('hangs up after a failed label', async () => {
  bluetooth.writeToDevice.mockRejectedValueOnce(new Error('Broken pipe'))
  await expect(labelPrinter.print('A', '^XA')).rejects.toThrow('Broken pipe')
  expect(bluetooth.disconnectFromDevice).toHaveBeenCalledWith('A')
})

it('gives up on a silent printer, and closes the connection that comes too late', async () => {
  let connect = (_device: object) => {}
  bluetooth.connectToDevice.mockReturnValue(new Promise(resolve => (connect = resolve)))
  // The expectation is attached before the clock moves, or the rejection would come while nobody
  // handles it.
  const printing = expect(labelPrinter.print('A', '^XA')).rejects.toThrow('The printer does not answer')
  await vi.advanceTimersByTimeAsync(15_000)
  await printing
  expect(bluetooth.disconnectFromDevice).not.toHaveBeenCalled()
  // The connection comes after the print has given up, so it is closed at once and nothing is
  // written.
  connect({ address: 'A' })
  await vi.advanceTimersByTimeAsync(0)
  expect(bluetooth.disconnectFromDevice).toHaveBeenCalledWith('A')
  expect(bluetooth.writeToDevice).not.toHaveBeenCalled()
})

it('starts no second attempt while the first one still runs', async () => {
  let fail = (_reason: Error) => {}
  bluetooth.connectToDevice.mockReturnValueOnce(new Promise((_resolve, reject) => (fail = reject)))
  // The second attempt waits behind the first, which is still open, and gives up after its own 15
  // seconds without reaching the platform.
  for (const _attempt of ['first', 'second']) {
    const printing = expect(labelPrinter.print('B', '^XA')).rejects.toThrow('The printer does not answer')
    await vi.advanceTimersByTimeAsync(15_000)
    await printing
  }
  expect(bluetooth.connectToDevice).toHaveBeenCalledOnce()

  const printing = labelPrinter.print('B', '^XA')
  await vi.advanceTimersByTimeAsync(5_000)
  // The failure frees the line within the third print's 15 seconds. The second attempt is passed
  // over as no longer wanted, and the third connects.
  fail(new Error('Connection to B failed.'))
  await vi.advanceTimersByTimeAsync(1_000)
  await printing
  expect(bluetooth.writeToDevice).toHaveBeenCalledOnce()
})
