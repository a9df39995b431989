import { sleep } from '@/domain/kernel'
import { BLUETOOTH_IS_OFF, type LabelPrinterPlatform, PRINTER_IS_SILENT } from '../labelPrinterPlatform'
import { worldState } from './worldState'

/** A printer within reach. */
export type NearbyPrinter = { address: string; name: string; isPaired: boolean }

/** What was sent to a printer, to the letter. */
export type PrintedLabel = { address: string; text: string; printedAt: string }

type SimulatedPrinterState = {
  isBluetoothOn: boolean
  /** What the person answers when the application wants to turn Bluetooth on. */
  mayTurnOn: boolean
  devices: readonly NearbyPrinter[]
  /** Without paper a printer takes labels all the same, and nobody learns that they wait in it. */
  hasPaper: boolean
  waiting: readonly PrintedLabel[]
  printed: readonly PrintedLabel[]
  /** Ends the next call to the printer. */
  nextFailure?: string
  /** How long a label is on its way. */
  delayMs: number
}

/** The browser's tab has little room to remember them in. */
const KEPT_LABELS = 50

const createSimulatedPrinter = () => {
  const state = worldState<SimulatedPrinterState>('printer', {
    isBluetoothOn: true,
    mayTurnOn: true,
    devices: [
      { address: '00:07:4D:5A:10:01', name: 'Label printer 1', isPaired: true },
      { address: '00:07:4D:5A:10:02', name: 'Label printer 2', isPaired: false },
    ],
    hasPaper: true,
    waiting: [],
    printed: [],
    delayMs: 300,
  })
  const change = (changed: Partial<SimulatedPrinterState>) => state.set({ ...state.get(), ...changed })

  const ensureWorks = () => {
    const { isBluetoothOn, nextFailure } = state.get()
    if (!isBluetoothOn) throw new Error(BLUETOOTH_IS_OFF)
    if (nextFailure === undefined) return
    change({ nextFailure: undefined })
    throw new Error(nextFailure)
  }
  const ensureIsNear = (address: string) => {
    if (!state.get().devices.some(device => device.address === address)) throw new Error(PRINTER_IS_SILENT)
  }
  const setIsPaired = (address: string, isPaired: boolean) =>
    change({
      devices: state.get().devices.map(device => (device.address === address ? { ...device, isPaired } : device)),
    })

  /** What lies in the printer comes out, as long as there is paper. */
  const feed = () => {
    const { hasPaper, waiting, printed } = state.get()
    if (hasPaper) change({ waiting: [], printed: [...printed, ...waiting].slice(-KEPT_LABELS) })
  }

  const platform: LabelPrinterPlatform = {
    isBluetoothEnabled: async () => state.get().isBluetoothOn,
    async enableBluetooth() {
      if (!state.get().mayTurnOn) throw new Error('User did not enable Bluetooth')
      change({ isBluetoothOn: true })
    },
    async pairedDevices() {
      ensureWorks()
      return state.get().devices.filter(({ isPaired }) => isPaired)
    },
    async scanDevices() {
      ensureWorks()
      return state.get().devices
    },
    async connect(address) {
      ensureWorks()
      ensureIsNear(address)
      setIsPaired(address, true)
    },
    async unpair(address) {
      ensureWorks()
      setIsPaired(address, false)
    },
    async print(address, text) {
      await sleep(state.get().delayMs)
      ensureWorks()
      ensureIsNear(address)
      const label = { address, text, printedAt: new Date().toISOString() }
      change({ waiting: [...state.get().waiting, label] })
      feed()
    },
  }

  return {
    platform,
    current: state.get,
    subscribe: state.subscribe,
    /** Everything about the printers and the person beside them. */
    change,
    takePaper: () => change({ hasPaper: false }),
    fillPaper() {
      change({ hasPaper: true })
      feed()
    },
  }
}

export const simulatedPrinter = createSimulatedPrinter()
