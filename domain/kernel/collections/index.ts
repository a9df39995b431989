export * from './AsyncEntityCollection'
export * from './EntityCollection'
export * from './EntityReadonlyCollection'
export * from './loadRelated'
