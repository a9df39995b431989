import { useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { observable } from '@/app/platform/observable'

type OpenOverlay = { isPrompt: boolean }

const openOverlays = observable<readonly OpenOverlay[]>([])

/** A screen and a pane in it may both be busy. One overlay stands for all, and a question comes before a spinner. */
export const useIsOnlyOverlay = (isPrompt: boolean): boolean => {
  const [mine, setMine] = useState<OpenOverlay>()
  useLayoutEffect(() => {
    const overlay = { isPrompt }
    openOverlays.set([...openOverlays.get(), overlay])
    setMine(overlay)
    return () => openOverlays.set(openOverlays.get().filter(other => other !== overlay))
  }, [isPrompt])

  const open = useSyncExternalStore(openOverlays.subscribe, openOverlays.get)
  return mine !== undefined && (open.find(overlay => overlay.isPrompt) ?? open[0]) === mine
}
