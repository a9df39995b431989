import { setKeepAwake } from '@/app/platform/keepAwake'

let holders = 0

/** The display stays on until everybody who asked for it has let go. */
export const acquireKeepAwake = (): void => {
  holders++
  if (holders === 1) setKeepAwake(true)
}

export const releaseKeepAwake = (): void => {
  if (holders === 0) return
  holders--
  if (holders === 0) setKeepAwake(false)
}
