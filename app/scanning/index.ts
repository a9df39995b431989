export * from './barrels'
export * from './equipment'
export * from './nfc'
export * from './screen'
