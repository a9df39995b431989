import { okAsync, type ResultAsync } from '@/domain/kernel'
import { type MonochromeBitmap, renderMonochromeBitmap } from '../monochromeBitmap'
import { zplLabel } from '../zpl'
import type { GrnLabelData } from './GrnLabelData'
import { GrnLabelLayout } from './GrnLabelLayout'
import { TAPRO_LOGO } from './logo'
import { grnLabelLines } from './template'

/** The printed signature keeps within this box, in printer dots. */
export const SIGNATURE_BOX = { width: 360, height: 180 }

/** The whole note as one label. `qrModuleCount` belongs to the note's own code. */
export const buildGrnLabel = (data: GrnLabelData, qrModuleCount: number): ResultAsync<string> =>
  renderSignature(data.signature).map(signature => {
    const qrCode = { payload: data.qrPayload, moduleCount: qrModuleCount }
    const layout = new GrnLabelLayout({ qrCode, signature })
    for (const line of grnLabelLines(data)) layout.addLine(line)
    return zplLabel(layout.length, [logoUpload(), ...layout.fields])
  })

const renderSignature = (signature: string | undefined): ResultAsync<MonochromeBitmap | undefined> =>
  signature ? renderMonochromeBitmap(signature, SIGNATURE_BOX) : okAsync(undefined)

/** The printer keeps the logo, but a new one has never seen it. */
const logoUpload = () => {
  const { path, bytes, widthBytes, rows } = TAPRO_LOGO
  return `~DG${path},${bytes},${widthBytes},${rows.join('')}`
}
