export { useBatchJuteBags, useBatchJuteBagsLoader } from './useBatchJuteBags'
export { readBatchProgress, useBatchProgressData } from './useBatchProgressData'
