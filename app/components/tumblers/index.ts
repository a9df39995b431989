export { TumblerInfo, useTumblerInfoCopy } from './TumblerInfo'
export { TUMBLERS_ORDER, useSdkTumblers } from './useSdkTumblers'
export { useUsedTumblers } from './useUsedTumblers'
