export { TumblerInfo, useTumblerInfoCopy } from './TumblerInfo'
export { useUsedTumblers } from './useUsedTumblers'
