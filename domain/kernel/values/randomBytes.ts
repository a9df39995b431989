// Asking the device for random bytes costs far more than the bytes themselves, and every recorded event needs some.
const pool = new Uint8Array(4096)
let used = pool.length

/** Cryptographic random bytes; valid until the next call. */
export function randomBytes(length: number): Uint8Array {
  if (used + length > pool.length) {
    crypto.getRandomValues(pool)
    used = 0
  }
  used += length
  return pool.subarray(used - length, used)
}
