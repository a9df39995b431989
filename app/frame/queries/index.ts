export { useCurrentFacility } from './useCurrentFacility'
export { useSdkCount } from './useSdkCount'
export { useSdkEntity } from './useSdkEntity'
export { useSdkQuery } from './useSdkQuery'
