export type { SyncOptions } from './Exchange'
export type { SyncProgressEvent, SyncProgressListener } from './progressEvents'
export { SyncClient, type SyncResult } from './SyncClient'
