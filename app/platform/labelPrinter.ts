import Bluetooth from 'react-native-bluetooth-classic'
import { sleep } from '@/domain/kernel'
import { BLUETOOTH_IS_OFF, type LabelPrinterPlatform, PRINTER_IS_SILENT } from './labelPrinterPlatform'

const CONNECTION_MS = 15_000
/** A person types the printer's number meanwhile. */
const PAIRING_MS = 60_000

/** Printers belong to what Bluetooth calls imaging, headsets and cars don't. */
const IMAGING_CLASS = 0x600

type Device = Awaited<ReturnType<typeof Bluetooth.getBondedDevices>>[number]

const isPrinter = ({ deviceClass }: Device) => {
  // An object, whatever the package's types say.
  const { majorClass } = (deviceClass ?? {}) as { majorClass?: number }
  return majorClass === IMAGING_CLASS
}
const describe = ({ address, name }: Device) => ({ address, name })

const ensureIsOn = async () => {
  if (!(await Bluetooth.isBluetoothEnabled())) throw new Error(BLUETOOTH_IS_OFF)
}

const disconnect = (address: string) => Bluetooth.disconnectFromDevice(address).catch(() => false)

/** The latest attempt for each printer. Android can't break one off, and refuses another while it runs. */
const attempts = new Map<string, Promise<unknown>>()

const connect = async (address: string, withinMs: number) => {
  await ensureIsOn()
  // A running search would slow everything down.
  await Bluetooth.cancelDiscovery()
  let isWanted = true
  const connecting = Promise.resolve(attempts.get(address))
    .then((): unknown => isWanted && Bluetooth.connectToDevice(address))
    .catch(() => false)
  // A connection that comes too late would keep others away from the printer.
  const ended = connecting.then(isConnected => isConnected && !isWanted && disconnect(address))
  attempts.set(address, ended)
  if (await Promise.race([connecting, sleep(withinMs)])) return
  isWanted = false
  throw new Error(PRINTER_IS_SILENT)
}

/** Nothing tells when the last bytes have left. A connection that ends earlier costs this label and the next one. */
const msToLeave = (text: string) => 500 + text.length / 20

export const labelPrinter: LabelPrinterPlatform = {
  isBluetoothEnabled: () => Bluetooth.isBluetoothEnabled(),
  enableBluetooth: () => Bluetooth.requestBluetoothEnabled(),

  async pairedDevices() {
    await ensureIsOn()
    const devices = await Bluetooth.getBondedDevices()
    return [...devices.filter(isPrinter), ...devices.filter(device => !isPrinter(device))].map(describe)
  },

  async scanDevices() {
    await ensureIsOn()
    return (await Bluetooth.startDiscovery()).map(describe)
  },

  async connect(address) {
    await connect(address, PAIRING_MS)
    await disconnect(address)
  },

  unpair: address => Bluetooth.unpairDevice(address),

  async print(address, text) {
    await connect(address, CONNECTION_MS)
    try {
      await Bluetooth.writeToDevice(address, text, 'utf-8')
      await sleep(msToLeave(text))
    } finally {
      await disconnect(address)
    }
  },
}
