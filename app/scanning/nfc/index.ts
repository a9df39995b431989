export { parseTagContents, type TagContents } from './tagContents'
export { useNFC, useNFCDisabledAlert } from './useNFC'
export { useTagReader } from './useTagReader'
export { NfcDisabledError, NfcStatus, NfcTimeoutError } from './vocabulary'
