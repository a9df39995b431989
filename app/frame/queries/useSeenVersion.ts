import { useRef, useSyncExternalStore } from 'react'
import { useIsPartShown } from '../guard/ScreenPart'
import { useScreenScope } from '../guard/ScreenScope'

/** Grows when the screen has synchronised. A hidden part of the screen learns of it once it is shown again. */
export const useSeenVersion = (): number => {
  const { version } = useScreenScope()
  const current = useSyncExternalStore(version.subscribe, version.get, version.get)
  const isShown = useIsPartShown()
  const seen = useRef(current)
  if (isShown) seen.current = current
  return seen.current
}
