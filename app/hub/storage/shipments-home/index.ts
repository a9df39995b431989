export { HubShipmentsHomeScreen } from './HubShipmentsHomeScreen'
