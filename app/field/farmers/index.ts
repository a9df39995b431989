export { FarmersScreen } from './FarmersScreen'
