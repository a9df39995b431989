export { DriverHomeScreen } from './DriverHomeScreen'
