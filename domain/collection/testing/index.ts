export * from './CollectionDay'
