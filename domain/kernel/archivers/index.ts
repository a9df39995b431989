export * from './EntityArchiverManager'
