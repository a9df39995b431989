export { findReason, reasonOf, withReason } from './reasonOf'
