export { findReason, reasonOf, refusedBecause, withReason } from './reasonOf'
