import { useMemo } from 'react'
import { useStore } from 'react-redux'
import { type Capture, createCapture } from '@/app/core/crash-reports'
import type { RootState } from '@/app/core/store/rootState'

/** The crash reports of a screen or hook, which gives its name. */
export const useSentry = (context: string): { capture: Capture } => {
  const { getState } = useStore<RootState>()
  return useMemo(() => ({ capture: createCapture(context, getState) }), [getState, context])
}
