import { createHmac, timingSafeEqual } from 'node:crypto'

/** A key that never leaves the server. */
export class Secret {
  constructor(private readonly key: string | Uint8Array) {}

  sign(text: string): string {
    return createHmac('sha256', this.key).update(text).digest('base64url')
  }

  hasSigned(text: string, signature: string): boolean {
    const [expected, actual] = [Buffer.from(this.sign(text)), Buffer.from(signature)]
    return expected.length === actual.length && timingSafeEqual(expected, actual)
  }

  /** Another key for another purpose, so that a signature made for one is worth nothing for the other. */
  for(purpose: string): Secret {
    return new Secret(this.sign(purpose))
  }
}
