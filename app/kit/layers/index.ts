export { Layer } from './Layer'
export { LayerHost } from './LayerHost'
export type { LayerKind } from './layerStore'
export { useLayerBackButton } from './useLayerBackButton'
