export { conceptRouter } from './conceptRouter'
