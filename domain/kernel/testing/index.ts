export * from './contexts'
export * from './InMemoryEntityStorage'
export * from './InMemoryEventStorage'
export * from './startInMemory'
