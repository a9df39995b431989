import { base64url } from '@/domain/kernel'
import { succeedOnce } from './succeedOnce'

const NONCE_BYTES = 12

const request = <T>(asked: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    asked.onsuccess = () => resolve(asked.result)
    asked.onerror = () => reject(asked.error)
  })

/** The browser keeps the key so that even this page can use it, but never read it. */
const getKey = succeedOnce(async (): Promise<CryptoKey> => {
  const opening = indexedDB.open('sealing')
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys')
  const database = await request(opening)
  const keys = () => database.transaction('keys', 'readwrite').objectStore('keys')
  try {
    const created = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    // Another window may have laid down its key first. Then adding fails and that one counts.
    await request(keys().add(created, 'key')).catch(() => {})
    return await request<CryptoKey>(keys().get('key'))
  } finally {
    database.close()
  }
})

/** Encrypts a text with a key that the browser keeps. */
export const seal = async (text: string): Promise<string> => {
  const nonce = crypto.getRandomValues(new Uint8Array(NONCE_BYTES))
  const sealed = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv: nonce },
    await getKey(),
    new TextEncoder().encode(text),
  )
  return base64url.encodeBytes(new Uint8Array([...nonce, ...new Uint8Array(sealed)]))
}

/** The text again, or nothing when it was sealed with another key or isn't sealed at all. */
export const unseal = async (sealed: string): Promise<string | undefined> => {
  const key = await getKey()
  const bytes = base64url.decodeBytes(sealed)
  if (!bytes) return undefined
  try {
    const iv = bytes.slice(0, NONCE_BYTES)
    const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes.slice(NONCE_BYTES))
    return new TextDecoder().decode(text)
  } catch {
    return undefined
  }
}
