import type { PrinterDevice } from '@/app/core/store'
import { fromThrowable, type Result } from '@/domain/kernel'

/** What people read in a list of printers. */
export const printerLabel = ({ name, address }: PrinterDevice): string => name || address

/** A driver may list its devices as JSON text, under a key, and a device as a bare address. */
export const readPrinterDevices: (answer: unknown, key: string) => Result<PrinterDevice[]> = fromThrowable(
  (answer: unknown, key: string) => {
    const value = typeof answer === 'string' ? JSON.parse(answer) : answer
    const devices: unknown = Array.isArray(value) ? value : value?.[key]
    return Array.isArray(devices) ? devices.flatMap(readDevice) : []
  },
)

type ListedDevice = { address?: string; id?: string; name?: string }

const readDevice = (device: string | ListedDevice | null): PrinterDevice[] => {
  const { address, id, name } = typeof device === 'string' ? { address: device, id: '', name: device } : (device ?? {})
  const knownAddress = address || id
  return knownAddress ? [{ address: knownAddress, name }] : []
}
