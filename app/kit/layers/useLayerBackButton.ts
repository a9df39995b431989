import { useBackPress } from '@/app/platform/useBackPress'
import { type LayerKind, levelOf } from './layerStore'

/** Takes the back button for an open layer while a handler is given. */
export const useLayerBackButton = (kind: LayerKind, onBack: (() => void) | undefined) =>
  useBackPress(onBack, levelOf(kind))
