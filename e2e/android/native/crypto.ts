/*
 * Stands in for key handling, AES-GCM and the secure store with real cryptography from Node. Keys
 * and sealed data are shared objects that wrap a buffer, and encrypting yields a `SealedData` that
 * decrypting takes apart by the same lengths. Stored values go into the credentials of the given
 * disk, so they last as long as that does.
 */
import { createCipheriv, createDecipheriv, randomFillSync } from 'node:crypto'
import type { Disk } from '../Disk'
import { bytes, type ExpoClasses, record, text } from './expoCore'

const KEY_BYTES = 32
const IV_BYTES = 12
const TAG_BYTES = 16
const random = (length: number) => randomFillSync(Buffer.alloc(length))

/** expo-crypto and expo-secure-store. */
export function cryptoModules({ SharedObject }: ExpoClasses, { credentials }: Disk) {
  class EncryptionKey extends SharedObject {
    constructor(readonly secret: Buffer) {
      super()
      if (![16, 24, 32].includes(secret.length)) throw new Error(`A key can't have ${secret.length} bytes`)
    }

    static async generate() {
      return new EncryptionKey(random(KEY_BYTES))
    }

    static async import(key: unknown, encoding?: BufferEncoding) {
      if (typeof key !== 'string') return new EncryptionKey(bytes(key))
      // Text can't be read as a key without its encoding, while bytes are taken as they are.
      if (!encoding) throw new Error("'encoding' argument must be provided for string input")
      return new EncryptionKey(Buffer.from(key, encoding))
    }

    async encoded(encoding: BufferEncoding) {
      return this.secret.toString(encoding)
    }
  }

  class SealedData extends SharedObject {
    constructor(readonly content: Buffer) {
      super()
      // The least is 12 + 16 = 28 bytes, which is what sealing an empty input gives.
      if (content.length < IV_BYTES + TAG_BYTES) throw new Error('Invalid SealedData config')
    }

    // As text it is refused, whatever the package's types say.
    static fromCombined(combined: unknown) {
      return new SealedData(bytes(combined))
    }

    async combined() {
      return this.content
    }

    get combinedSize() {
      return this.content.length
    }

    get ivSize() {
      return IV_BYTES
    }

    get tagSize() {
      return TAG_BYTES
    }
  }

  return {
    ExpoCrypto: {
      // `bytes` makes a view on the same memory, so this fills the caller's own array.
      getRandomValues: (array: unknown) => void randomFillSync(bytes(array)),
    },
    ExpoCryptoAES: {
      EncryptionKey,
      SealedData,
      async encryptAsync(plain: unknown, { secret }: EncryptionKey) {
        const iv = random(IV_BYTES)
        const cipher = createCipheriv('aes-256-gcm', secret, iv)
        const input = typeof plain === 'string' ? Buffer.from(plain, 'base64') : bytes(plain)
        // Five bytes of input become 12 + 5 + 16 = 33. The tag exists only after `final`, so the
        // order of these calls matters.
        return new SealedData(Buffer.concat([iv, cipher.update(input), cipher.final(), cipher.getAuthTag()]))
      },
      async decryptAsync({ content }: SealedData, { secret }: EncryptionKey) {
        const cipher = createDecipheriv('aes-256-gcm', secret, content.subarray(0, IV_BYTES))
        // Must be set before `final`, which throws if the tag doesn't fit the key and content.
        cipher.setAuthTag(content.subarray(-TAG_BYTES))
        const plain = [cipher.update(content.subarray(IV_BYTES, -TAG_BYTES)), cipher.final()]
        // The buffer has the length that the cipher asks for beforehand, which counts the tag.
        return Buffer.concat([...plain, Buffer.alloc(TAG_BYTES)])
      },
    },
    ExpoSecureStore: {
      async getValueWithKeyAsync(key: unknown, options: unknown) {
        // Called only for its check: options that are no object are refused.
        record(options)
        return credentials.get(text(key)) ?? null
      },
      async setValueWithKeyAsync(value: unknown, key: unknown, options: unknown) {
        record(options)
        credentials.set(text(key), text(value))
      },
    },
  }
}
