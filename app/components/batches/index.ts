export { batchLabelNumberLabel } from './batchLabelNumberLabel'
export { type BatchLabels, useBatchLabelsById } from './useBatchLabelsById'
