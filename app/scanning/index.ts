export * from './barrels'
export * from './nfc'
export { ScanScreenHeader } from './ScanScreenHeader'
