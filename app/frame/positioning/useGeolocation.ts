/*
 * Gives a screen one position tracker that lasts as long as it does and writes to the Redux store.
 * Mounting only asks for permission; following the position is left to `start`.
 */
import { useEffect, useState } from 'react'
import { useStore } from 'react-redux'
import type { RootState } from '@/app/core/store/rootState'
import { useSentry } from '../crash-reports'
import { selectLocation } from './locationSelectors'
import { createPositionTracker, type PositionTracker } from './positionTracker'

/** Positions for one screen: `start` and `stop` with its focus, `wait` before a write. */
export const useGeolocation = (isPrecise = false): PositionTracker => {
  const store = useStore<RootState>()
  const { capture } = useSentry('useGeolocation')
  // Made once, so a later change of `isPrecise` has no effect.
  const [tracker] = useState(() =>
    createPositionTracker({
      isPrecise,
      getLocation: () => selectLocation(store.getState()),
      dispatch: store.dispatch,
      capture,
    }),
  )

  useEffect(() => {
    void tracker.authorize()
    return tracker.stop
  }, [tracker])

  return tracker
}
