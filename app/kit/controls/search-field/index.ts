export { LabelNumberSearch, SearchField } from './SearchField'
