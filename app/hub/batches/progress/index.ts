export { BatchProgressScreen } from './BatchProgressScreen'
