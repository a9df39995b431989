import type { CDateTime } from '@/domain'
import type { Secret } from './Secret'

/** Addresses that give a file to whoever holds them, for a time: pictures are fetched without a token. */
export class SignedAddresses {
  private readonly secret: Secret

  constructor(
    secret: Secret,
    private readonly now: () => CDateTime,
  ) {
    this.secret = secret.for('addresses')
  }

  of(fileId: string, until: CDateTime): string {
    const seconds = Math.floor(until.toSeconds())
    return `/api/v1/contents/${fileId}?until=${seconds}&signature=${this.secret.sign(`${fileId} ${seconds}`)}`
  }

  isGood(fileId: string, query: URLSearchParams): boolean {
    const until = query.get('until') ?? ''
    return (
      this.secret.hasSigned(`${fileId} ${until}`, query.get('signature') ?? '') &&
      Number(until) > this.now().toSeconds()
    )
  }
}
