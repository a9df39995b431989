export { NfcInfoResult, NfcInfoSheet, useNfcInfoController } from './NfcInfoSheet'
