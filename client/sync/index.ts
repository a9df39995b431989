export type { SyncProgressEvent, SyncProgressListener } from './progressEvents'
export { SyncClient, type SyncResult } from './SyncClient'
