export * from './DataUrl'
export * from './FileData'
export * from './SqliteFileDataStorage'
