export * from './barrels'
export * from './nfc'
export * from './queries'
export { ScanScreenHeader } from './ScanScreenHeader'
