export type { TextKey } from './keys'
export { lookUp, t } from './lookup'
