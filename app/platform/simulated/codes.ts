import { observable } from '../observable'
import type { CodeCamera } from '../simulatedCamera'
import { holdOut, type Outcome } from './holdOut'
import { worldState } from './worldState'

const createSimulatedCodes = () => {
  const isAllowed = worldState('camera', true)
  /** Set while a scanner is open. */
  const reader = observable<((code: string) => void) | undefined>(undefined)

  const camera: CodeCamera = {
    isAllowed: isAllowed.get,
    watch(onRead) {
      reader.set(onRead)
      return () => {
        if (reader.get() === onRead) reader.set(undefined)
      }
    },
  }

  return {
    camera,
    allowCamera: isAllowed.set,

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
