import { inTurns } from './nfcInTurns'
import { nfcOfBrowser, type WebNfcReader } from './nfcOfBrowser'
import { hasSurroundings } from './simulated/hasSurroundings'
import { simulatedNfc } from './simulated/nfc'

const BrowserReader = (globalThis as { NDEFReader?: new () => WebNfcReader }).NDEFReader

/** Some phones have a browser without a reader, and nobody around who could simulate the tags. */
export const canReadTags = BrowserReader !== undefined || hasSurroundings

/** The reader of the phone that the browser runs on. A computer has none: there the tags are simulated. */
export const nfc = inTurns(BrowserReader ? nfcOfBrowser(new BrowserReader()) : simulatedNfc.platform)
