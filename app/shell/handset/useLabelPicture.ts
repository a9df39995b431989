import { useEffect, useState } from 'react'
import { type DrawZpl, drawLabel } from '@/app/platform/simulated/labelDrawing'
import { succeedOnce } from '@/app/platform/succeedOnce'

/**
 * The library that draws labels is larger than the whole application, so no build contains it: the server on this
 * computer hands it out by itself.
 */
const LIBRARY = '/label-drawing.js'

declare global {
  var zpljs: { zplToBase64Async: DrawZpl } | undefined
}

const loadLibrary = succeedOnce(
  () =>
    new Promise<DrawZpl>((resolve, reject) => {
      const script = document.createElement('script')
      script.src = LIBRARY
      script.onload = () => (globalThis.zpljs ? resolve(globalThis.zpljs.zplToBase64Async) : reject(new Error(LIBRARY)))
      script.onerror = () => reject(new Error(LIBRARY))
      document.head.append(script)
    }),
)

/** The address of a label's picture. Undefined while it is drawn, null when it cannot be. */
export const useLabelPicture = (zpl: string): string | null | undefined => {
  const [picture, setPicture] = useState<string | null>()
  useEffect(() => {
    loadLibrary()
      .then(draw => drawLabel(draw, zpl))
      .then(setPicture, () => setPicture(null))
  }, [zpl])
  return picture
}
