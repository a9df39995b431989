import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto'
import { getItemAsync, setItemAsync } from 'expo-secure-store'

const KEY_NAME = 'sealing_key'

const loadKey = async (): Promise<AESEncryptionKey> => {
  // The system loses its keys when the person changes the screen lock on some handsets.
  const stored = await getItemAsync(KEY_NAME).catch(() => null)
  if (stored) return AESEncryptionKey.import(stored, 'base64')
  const key = await AESEncryptionKey.generate()
  await setItemAsync(KEY_NAME, await key.encoded('base64'))
  return key
}

let key: Promise<AESEncryptionKey> | undefined

const getKey = () => {
  key ??= loadKey().catch(error => {
    key = undefined
    throw error
  })
  return key
}

/** Encrypts a text with a key that the handset's credential store keeps. */
export const seal = async (text: string): Promise<string> => {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await getKey())
  return sealed.combined('base64')
}

/** The text again, or nothing when it was sealed with another key or isn't sealed at all. */
export const unseal = async (sealed: string): Promise<string | undefined> => {
  const key = await getKey()
  try {
    return new TextDecoder().decode(await aesDecryptAsync(AESSealedData.fromCombined(sealed), key))
  } catch {
    return undefined
  }
}
