export * from './barrel'
export * from './farm-harvest'
export * from './grn'
