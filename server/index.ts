export * from './startServer'
