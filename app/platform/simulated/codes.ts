import { observable } from '../observable'
import type { CodeCamera } from '../simulatedCamera'
import { holdOut, type Outcome } from './holdOut'

const createSimulatedCodes = () => {
  /** Set while a scanner is open. */
  const reader = observable<((code: string) => void) | undefined>(undefined)

  const camera: CodeCamera = {
    watch(onRead) {
      reader.set(onRead)
      return () => {
        if (reader.get() === onRead) reader.set(undefined)
      }
    },
  }

  return {
    camera,

    /** Holds a code before the camera, at most for the given time. Without an open scanner nobody reads it. */
    showCode: (text: string, withinMs = 5000): Promise<Outcome> => {
      const give = () => {
        const read = reader.get()
        read?.(text)
        return read !== undefined
      }
      return holdOut({ give, subscribe: reader.subscribe, withinMs })
    },
  }
}

export const simulatedCodes = createSimulatedCodes()
