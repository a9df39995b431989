/*
 * Simulates Bluetooth with two paired devices, of which only the printer accepts a connection.
 * Text written to it is decoded and kept in `printed`, where a journey can read it. An address
 * must be connected before it is written to or disconnected.
 */
import { WrongCall } from '../ScriptEngine'

const device = (name: string, address: string, majorClass: number) => ({
  ...{ name, address, id: address, bonded: true, type: 'CLASSIC', extra: {} },
  deviceClass: { deviceClass: majorClass, majorClass },
})
const printer = device('Label printer 1', '00:07:4D:5A:10:01', 0x600)
const headset = device('Headset', '00:07:4D:5A:20:01', 0x400)

/** react-native-bluetooth-classic, with a label printer that is paired and near. */
export class Bluetooth {
  readonly printed: string[] = []
  private readonly connected = new Set<string>()

  readonly module = {
    isBluetoothEnabled: async () => true,
    cancelDiscovery: async () => true,
    getBondedDevices: async () => [headset, printer],
    connectToDevice: async (address: string) => {
      // The headset is listed as bonded too, but choosing it ends here.
      if (address !== printer.address) throw failure('CONNECTION_FAILED', `Connection to ${address} failed.`)
      this.connected.add(address)
      return printer
    },
    writeToDevice: async (address: string, message: unknown) => {
      this.ensureIsConnected(address)
      if (typeof message !== 'string') throw new WrongCall('Bluetooth takes Base64 text alone')
      // Keeps the decoded text: `SGk=` is stored as `Hi`.
      this.printed.push(Buffer.from(message, 'base64').toString())
      return true
    },
    disconnectFromDevice: async (address: string) => {
      this.ensureIsConnected(address)
      // Gives true, as the check above has passed. A second disconnect is rejected.
      return this.connected.delete(address)
    },
  }

  private ensureIsConnected(address: string) {
    if (!this.connected.has(address)) throw failure('NOT_CURRENTLY_CONNECTED', `Not connected to ${address}`)
  }
}

const failure = (code: string, message: string) => Object.assign(new Error(message), { code })
