export { useIsOnlineUnlessInField } from './useIsOnlineUnlessInField'
export { useSdkSync } from './useSdkSync'
export { useSyncProgress } from './useSyncProgress'
