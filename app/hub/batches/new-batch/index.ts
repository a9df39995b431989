export { NewBatchScreen } from './NewBatchScreen'
