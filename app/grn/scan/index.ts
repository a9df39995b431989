export { ScanGrnScreen } from './ScanGrnScreen'
