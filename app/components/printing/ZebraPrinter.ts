/*
 * Puts each call to the platform's printer module into a ResultAsync. Where a permission is
 * needed, the module is called inside andThen, so a refusal ends the chain before the printer
 * hears of it. Answers that list devices pass through readPrinterDevices, while the other commands
 * drop theirs.
 */
import type { PrinterDevice } from '@/app/core/store'
import { labelPrinter } from '@/app/platform/labelPrinter'
import { fromPromise, okAsync, type ResultAsync } from '@/domain/kernel'
import { ensureBluetoothPermission, ensureBluetoothScanPermission } from './bluetoothPermission'
import { readPrinterDevices } from './printerDevices'

/**
 * Turns whatever the module answers into a void result, so that callers cannot come to depend on
 * it.
 */
const nothing = () => undefined

/** The label printers around the handset. Each call asks first for the permission that it needs. */
export const ZebraPrinter = {
  isBluetoothEnabled: (): ResultAsync<boolean> => fromPromise(labelPrinter.isBluetoothEnabled()),

  enableBluetooth: (): ResultAsync<void> =>
    ensureBluetoothPermission().andThen(() => fromPromise(labelPrinter.enableBluetooth()).map(nothing)),

  /** Turns Bluetooth on when it is off. */
  ensureBluetooth: (): ResultAsync<void> =>
    ZebraPrinter.isBluetoothEnabled().andThen(isEnabled => (isEnabled ? okAsync() : ZebraPrinter.enableBluetooth())),

  // The key names the list to take when the answer is an object: one that holds only "found" gives
  // no devices here.
  pairedDevices: (): ResultAsync<PrinterDevice[]> =>
    ensureBluetoothPermission()
      .andThen(() => fromPromise(labelPrinter.pairedDevices()))
      .andThen(answer => readPrinterDevices(answer, 'paired')),

  // Needs its own request, because below level 31 a search asks for the position while the other
  // calls ask for nothing.
  scanDevices: (): ResultAsync<PrinterDevice[]> =>
    ensureBluetoothScanPermission()
      .andThen(() => fromPromise(labelPrinter.scanDevices()))
      .andThen(answer => readPrinterDevices(answer, 'found')),

  pairDevice: (address: string): ResultAsync<void> =>
    ensureBluetoothPermission().andThen(() => fromPromise(labelPrinter.connect(address)).map(nothing)),

  unpairDevice: (address: string): ResultAsync<void> =>
    ensureBluetoothPermission().andThen(() => fromPromise(labelPrinter.unpair(address)).map(nothing)),

  print: (address: string, text: string): ResultAsync<void> =>
    ensureBluetoothPermission().andThen(() => fromPromise(labelPrinter.print(address, text)).map(nothing)),
}
