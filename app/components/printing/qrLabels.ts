import { combineAsync, type Result, type ResultAsync } from '@/domain/kernel'
import { renderMonochromeBitmap } from './monochromeBitmap'
import { qrModuleCount } from './qrModules'
import { bitmapField, LABEL_WIDTH, qrField, zplEscape, zplLabel } from './zpl'

const MARGIN = 32
const CODE_WIDTH = 420
const MAX_MAGNIFICATION = 10
const BELOW_CODE = 48
const CAPTION_HEIGHT = 48
const SIGNATURE_BOX = { width: 480, height: 220 }

/** The largest code that keeps within its width, for as long as one dot a square does. */
const sizeCode = (payload: string) =>
  qrModuleCount(payload).map(moduleCount => {
    const magnification = Math.min(Math.max(Math.floor(CODE_WIDTH / moduleCount), 1), MAX_MAGNIFICATION)
    return { payload, moduleCount, magnification, width: moduleCount * magnification }
  })

/** A label with one code, and what people read under it. */
export const buildQrCodeLabel = ({ payload, caption }: { payload: string; caption: string }): Result<string> =>
  sizeCode(payload).map(code => {
    const captionY = MARGIN + code.width + BELOW_CODE + MARGIN
    const font = `^A0N,${CAPTION_HEIGHT},${CAPTION_HEIGHT}`
    return zplLabel(captionY + CAPTION_HEIGHT + MARGIN, [
      qrField(code, MARGIN),
      `^FO0,${captionY}^FB${LABEL_WIDTH},1,0,C${font}^FH^FD${zplEscape(caption)}^FS`,
    ])
  })

/** A label with a signature above a code. */
export const buildSignatureLabel = (label: { signature: string; payload: string }): ResultAsync<string> =>
  combineAsync(renderMonochromeBitmap(label.signature, SIGNATURE_BOX), sizeCode(label.payload)).map(
    ([signature, code]) => {
      const codeY = MARGIN + signature.height + MARGIN
      return zplLabel(codeY + code.width + BELOW_CODE + MARGIN, [bitmapField(signature, MARGIN), qrField(code, codeY)])
    },
  )
