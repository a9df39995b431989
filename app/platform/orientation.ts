import { lockAsync, OrientationLock } from 'expo-screen-orientation'

export type Orientation = 'landscape' | 'portrait'

const LOCKS = { landscape: OrientationLock.LANDSCAPE, portrait: OrientationLock.PORTRAIT_UP }

/** Holds the screen in one position, however the handset is turned. One that refuses stays as it is. */
export const lockOrientation = (orientation: Orientation): void => {
  lockAsync(LOCKS[orientation]).catch(() => {})
}
