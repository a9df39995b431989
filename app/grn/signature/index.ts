export { GrnSignatureScreen } from './GrnSignatureScreen'
