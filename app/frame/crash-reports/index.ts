export { type Capture, useSentry } from './useSentry'
