import type { Orientation } from './orientation'
import { simulatedOrientation } from './simulated/orientation'

type LockableScreen = { lock?: (orientation: Orientation) => Promise<void> }

/** Phones turn the screen of an installed application. Beside the panel the simulated phone turns. */
export const lockOrientation = (orientation: Orientation): void => {
  simulatedOrientation.set(orientation)
  const { lock } = screen.orientation as LockableScreen
  lock?.call(screen.orientation, orientation).catch(() => {})
}
