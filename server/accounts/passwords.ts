import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'

// A guess costs a fifth of a second and 16 MB.
const COST = { N: 2 ** 14, r: 8, p: 5 }

/** A text that tells whether a password is right, and not which one it is. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16).toString('base64url')
  return `${salt}.${(await derive(password, salt)).toString('base64url')}`
}

/** Takes as long for a hash that no password has, so nobody learns which accounts there are. */
export async function isPassword(password: string, hash = ''): Promise<boolean> {
  const [salt = '', key = ''] = hash.split('.')
  const expected = Buffer.from(key, 'base64url')
  const derived = await derive(password, salt)
  return expected.length === derived.length && timingSafeEqual(expected, derived)
}

function derive(password: string, salt: string): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    scrypt(password, salt, 32, COST, (error, key) => (error ? reject(error) : resolve(key)))
  })
}
