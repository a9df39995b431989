export { useBatchJuteBags, useBatchJuteBagsLoader } from './useBatchJuteBags'
export { readBatchProgress, useBatchProgressData } from './useBatchProgressData'
export { useReadNews } from './useReadNews'
