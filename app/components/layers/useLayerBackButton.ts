import { useEffect, useRef } from 'react'
import { onBackPress } from '@/app/platform/backButton'
import { type LayerKind, levelOf } from './layerStore'

/**
 * Takes the back button for an open layer while a handler is given. The press reaches
 * the latest handler: registering anew at each drawing could lose the order.
 */
export const useLayerBackButton = (kind: LayerKind, onBack: (() => void) | undefined) => {
  const latest = useRef(onBack)
  latest.current = onBack
  const isTaken = onBack !== undefined

  useEffect(() => {
    if (!isTaken) return
    return onBackPress(() => {
      latest.current?.()
      return true
    }, levelOf(kind))
  }, [isTaken, kind])
}
