export * from './barrels'
export * from './nfc'
export * from './screen'
