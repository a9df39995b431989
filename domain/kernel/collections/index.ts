export * from './AsyncEntityCollection'
export * from './EntityCollection'
export * from './EntityReadonlyCollection'
