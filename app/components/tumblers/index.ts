export { TumblerInfo } from './TumblerInfo'
export { useTumblerInfoCopy } from './useTumblerInfoCopy'
export { useUsedTumblers } from './useUsedTumblers'
