export { findReason, reasonOf } from './reasonOf'
