export { type Seed, seeds } from './demonstration/Demonstration'
export * from './startServer'
