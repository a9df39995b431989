export { LabelNumberSearch } from './LabelNumberSearch'
