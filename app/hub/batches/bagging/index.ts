export { BaggingDialogs } from './BaggingDialogs'
export { type BaggingFlow, useBaggingFlow } from './useBaggingFlow'
