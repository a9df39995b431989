export { GrnPrintScreen } from './GrnPrintScreen'
