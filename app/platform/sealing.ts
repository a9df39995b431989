import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto'
import { getItemAsync, setItemAsync } from 'expo-secure-store'
import { base64url } from '@/domain/kernel'
import { succeedOnce } from './succeedOnce'

const KEY_NAME = 'sealing_key'

const getKey = succeedOnce(async (): Promise<AESEncryptionKey> => {
  // The system loses its keys when the person changes the screen lock on some handsets.
  const stored = await getItemAsync(KEY_NAME).catch(() => null)
  if (stored) return AESEncryptionKey.import(stored, 'base64')
  const key = await AESEncryptionKey.generate()
  await setItemAsync(KEY_NAME, await key.encoded('base64'))
  return key
})

/** Encrypts a text with a key that the handset's credential store keeps. */
export const seal = async (text: string): Promise<string> => {
  const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await getKey())
  return base64url.encodeBytes(await sealed.combined())
}

/** The text again, or nothing when it was sealed with another key or isn't sealed at all. */
export const unseal = async (sealed: string): Promise<string | undefined> => {
  const key = await getKey()
  // Android takes sealed data as bytes alone, whatever the package's types say.
  const bytes = base64url.decodeBytes(sealed)
  if (!bytes) return undefined
  try {
    const data = AESSealedData.fromCombined(bytes)
    const text = await aesDecryptAsync(data, key)
    // It comes in a buffer that may be longer.
    return new TextDecoder().decode(text.subarray(0, data.combinedSize - data.ivSize - data.tagSize))
  } catch {
    return undefined
  }
}
