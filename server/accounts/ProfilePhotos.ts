import { randomUUID } from 'node:crypto'
import type { CDateTime } from '@/domain'
import type { FileContents } from '../files/FileContents'
import type { Contents } from '../http/Contents'
import type { SignedIn } from '../secrets/AccessTokens'
import type { SignedAddresses } from '../secrets/SignedAddresses'
import { countChange } from '../storage/changes'
import type { Database } from '../storage/Database'
import type { Directory, User } from './Directory'

export class ProfilePhotos {
  constructor(
    private readonly db: Database,
    private readonly directory: Directory,
    private readonly contents: FileContents,
    private readonly addresses: SignedAddresses,
    private readonly now: () => CDateTime,
  ) {}

  /** An empty text without a photo. The address stays the same all day, so that nobody fetches the picture again. */
  addressOf({ photoId }: Pick<User, 'photoId'>, { serverAddress }: { serverAddress: string }): string {
    return photoId ? serverAddress + this.addresses.of(photoId, this.now().startOf('day').plus({ days: 30 })) : ''
  }

  /** Replaces the photo, or takes it away. Answers its id. */
  change({ userId, tenantId }: Pick<SignedIn, 'userId' | 'tenantId'>, photo?: Contents): string | null {
    const photoId = photo ? randomUUID() : null
    this.db.transaction(() => {
      const previous = this.directory.findUser(userId)?.photoId
      if (previous) this.contents.remove(previous)
      if (photo && photoId) this.contents.add(photoId, photo)
      this.directory.changePhoto(userId, photoId)
      // Colleagues get it with their next synchronisation.
      countChange(this.db, tenantId)
    })
    return photoId
  }
}
