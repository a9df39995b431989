export { TumblerInfo, useTumblerInfoCopy } from './TumblerInfo'
export { type TumblerFlash, TumblersList, TumblersListMode, useTumblersListCopy } from './TumblersList'
export { TUMBLERS_ORDER, useSdkTumblers } from './useSdkTumblers'
export { useUsedTumblers } from './useUsedTumblers'
