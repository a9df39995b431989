export { parseTagContents, type TagContents } from './tagContents'
export { useNFC } from './useNFC'
export { useTagReader } from './useTagReader'
export { NfcDisabledError, NfcStatus, NfcTimeoutError } from './vocabulary'
