/**
 * The handset's way to label printers, over Bluetooth. What fails rejects with an error whose message the user reads.
 * Lists of devices come as the platform has them.
 */
export interface LabelPrinterPlatform {
  isBluetoothEnabled(): Promise<boolean>
  enableBluetooth(): Promise<unknown>
  /** Label printers first: whoever has chosen none gets the first. */
  pairedDevices(): Promise<unknown>
  scanDevices(): Promise<unknown>
  /** A device that is not paired yet is paired by this. */
  connect(address: string): Promise<unknown>
  unpair(address: string): Promise<unknown>
  /** Resolves when the text has had the time to arrive. Whether it came out on paper nobody tells. */
  print(address: string, text: string): Promise<unknown>
}

export const BLUETOOTH_IS_OFF = 'Bluetooth is off'
export const PRINTER_IS_SILENT = 'The printer does not answer'
