export { Layer } from './Layer'
export { LayerHost, useIsLayerOpen } from './LayerHost'
export { useLayerBackButton } from './useLayerBackButton'
