import { expect, test, vi } from 'vitest'
import { seal, unseal } from './sealing'

vi.mock('expo-secure-store', () => ({ getItemAsync: async () => null, setItemAsync: async () => {} }))

// Android's half of the package, without its cipher: narrower than the types say in what it takes, and a text comes back
// in a buffer that still has the room of the tag.
vi.mock('expo-crypto', () => {
  class AESSealedData {
    ivSize = 12
    tagSize = 16
    constructor(readonly bytes: Uint8Array) {}
    static fromCombined(data: unknown) {
      if (data instanceof Uint8Array) return new AESSealedData(data)
      throw new TypeError('Cannot convert this to bytes')
    }
    get combinedSize() {
      return this.bytes.length
    }
    combined = async (format?: 'base64') => (format ? 'text' : this.bytes)
  }
  return {
    AESSealedData,
    AESEncryptionKey: { generate: async () => ({ encoded: async () => 'key' }) },
    aesEncryptAsync: async (text: Uint8Array) =>
      new AESSealedData(new Uint8Array([...Array(12).fill(1), ...text, ...Array(16).fill(0)])),
    aesDecryptAsync: async ({ bytes }: AESSealedData) => bytes.subarray(12),
  }
})

test('a handset reads what it sealed, and nothing else', async () => {
  expect(await unseal(await seal('token é😀'))).toBe('token é😀')
  expect(await unseal('{"accessToken":"plain"}')).toBeUndefined()
})
