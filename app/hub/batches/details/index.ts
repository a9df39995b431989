export { BatchDetailsScreen } from './BatchDetailsScreen'
