export { FieldHomeScreen } from './FieldHomeScreen'
