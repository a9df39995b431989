export { DryingTablesScreen } from './DryingTablesScreen'
export { TumblersScreen } from './TumblersScreen'
