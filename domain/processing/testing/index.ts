export * from './ProcessingDay'
