export { HubQualityControlSelectHarvestScreen } from './HubQualityControlSelectHarvestScreen'
