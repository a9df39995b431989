export { SyncClient, type SyncResult } from './SyncClient'
export type { SyncProgress, SyncProgressListener } from './SyncProgress'
