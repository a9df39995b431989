export { useBatchJuteBags, useBatchJuteBagsLoader } from './useBatchJuteBags'
export { useBatchProgressData } from './useBatchProgressData'
