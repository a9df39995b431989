export type { TextKey } from './keys'
export { lookUp, type TextValues, t } from './lookup'
