import { create } from 'qrcode'
import { fromThrowable, type Result } from '@/domain/kernel'

/** The squares of a QR code, row after row; 1 is dark. */
export type QrModules = { size: number; data: ArrayLike<number> }

/** The code of a text, as the label printer draws it too. Fails for an empty text and for one that fits into no code. */
export const qrModules: (text: string) => Result<QrModules> = fromThrowable(
  (text: string) => create(text, { errorCorrectionLevel: 'M' }).modules,
)

/** How many squares one side of the code has. */
export const qrModuleCount = (text: string): Result<number> => qrModules(text).map(({ size }) => size)
