import { inTurns } from './nfcInTurns'
import { nfcOfBrowser, type WebNfcReader } from './nfcOfBrowser'
import { simulatedNfc } from './simulated/nfc'

const BrowserReader = (globalThis as { NDEFReader?: new () => WebNfcReader }).NDEFReader

/** The reader of the phone that the browser runs on. A computer has none: there the tags are simulated. */
export const nfc = inTurns(BrowserReader ? nfcOfBrowser(new BrowserReader()) : simulatedNfc.platform)
