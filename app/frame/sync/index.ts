export { useSdkSync } from './useSdkSync'
export { useSyncProgress } from './useSyncProgress'
