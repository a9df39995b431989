export { HubHarvestQualityControlScreen } from './HubHarvestQualityControlScreen'
export { HubQualityControlSelectHarvestScreen } from './HubQualityControlSelectHarvestScreen'
