/*
 * Builds the parts of the server from one database, one secret and one clock, and offers them as
 * read-only fields. A part that needs another receives the very instance that is offered here, so
 * a token that Sessions issues can be read through the same AccessTokens. Nothing is created
 * later: one Backend stands for one set of stores, locks and waiting changes.
 */
import { type CDateTime, Queue } from '@/domain'
import { Directory } from './accounts/Directory'
import { ProfilePhotos } from './accounts/ProfilePhotos'
import { Sessions } from './accounts/Sessions'
import { BagNumbers } from './entities/BagNumbers'
import { EntityStore } from './entities/EntityStore'
import { SyncExchange } from './entities/SyncExchange'
import { FacilityFiles } from './files/FacilityFiles'
import { FileContents } from './files/FileContents'
import { Locks } from './Locks'
import { AccessTokens } from './secrets/AccessTokens'
import type { Secret } from './secrets/Secret'
import { SignedAddresses } from './secrets/SignedAddresses'
import type { Database } from './storage/Database'

interface BackendOptions {
  db: Database
  secret: Secret
  /**
   * A function instead of a moment, since the parts ask for the time whenever they need it. The
   * tests move time on by handing in a clock of their own.
   */
  now: () => CDateTime
  accessTokenSeconds: number
}

/** Everything behind the interface. */
export class Backend {
  readonly db: Database
  readonly now: () => CDateTime
  readonly directory: Directory
  readonly accessTokens: AccessTokens
  readonly addresses: SignedAddresses
  readonly sessions: Sessions
  readonly entities: EntityStore
  readonly exchange: SyncExchange
  readonly contents: FileContents
  readonly files: FacilityFiles
  readonly photos: ProfilePhotos
  readonly bagNumbers: BagNumbers
  readonly locks: Locks
  /** Whatever changes entities waits here for its turn, or it would build on a state that is just being replaced. */
  readonly changes = new Queue()

  /**
   * The order counts: sessions, exchange, files and photos receive fields assigned above them.
   * Moved up, such a line would pass undefined, and the part would fail only when first used.
   */
  constructor({ db, secret, now, accessTokenSeconds }: BackendOptions) {
    this.db = db
    this.now = now
    this.directory = new Directory(db)
    this.accessTokens = new AccessTokens(secret, now, accessTokenSeconds)
    this.addresses = new SignedAddresses(secret, now)
    this.sessions = new Sessions(db, this.directory, this.accessTokens, now)
    this.entities = new EntityStore(db)
    this.exchange = new SyncExchange(this.entities, this.directory, now)
    this.contents = new FileContents(db)
    this.files = new FacilityFiles(db, this.entities, this.contents, now)
    this.photos = new ProfilePhotos(db, this.directory, this.contents, this.addresses, now)
    this.bagNumbers = new BagNumbers(db)
    this.locks = new Locks(now)
  }
}
