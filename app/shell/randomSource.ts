import { getRandomValues } from 'expo-crypto'

// Every identifier and every key is made of these bytes. The handset's script engine has none of its own, so this must
// load before anything that draws them.
Object.assign(globalThis, { crypto: { ...globalThis.crypto, getRandomValues } })
