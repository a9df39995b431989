/*
 * Gives the messages a layer that isn't modal, and takes it away once none is left.
 */
import { Layer, useIsLayerOpen } from '../layers'
import { Toasts, useShownToasts } from './Toasts'

/** Draws the short messages above everything else. */
export function ToastHost() {
  const isSheetOpen = useIsLayerOpen('sheet')
  if (useShownToasts().length === 0) return null
  return (
    <Layer kind="toast" isModal={false}>
      <Toasts isAtTop={isSheetOpen} />
    </Layer>
  )
}
