export { Layer } from './Layer'
export { LayerHost } from './LayerHost'
export { useLayerBackButton } from './useLayerBackButton'
