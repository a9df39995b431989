export { nfcTagsRouter } from './nfcTagsRouter'
