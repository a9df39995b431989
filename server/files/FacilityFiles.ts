/*
 * Takes in the bytes of file entities and finds them again for reading. Both ways begin with
 * `find`, which turns the name in the path into a file of the facility or a 404. `upload` then
 * lets the entity record the upload and stores that with the bytes, while `findContents` checks
 * the user's roles and gives only the key. Both build that key with `FileContents.keyOf`, so what
 * one stores the other finds.
 */
import { z } from 'zod'
import {
  asyncResult,
  type CDateTime,
  E_FILE,
  type Entity,
  entityManager,
  err,
  type File,
  fromThrowable,
  ok,
  parseSchema,
  type Result,
  type ResultAsync,
} from '@/domain'
import type { ServedFacility } from '../accounts/Directory'
import type { EntityStore } from '../entities/EntityStore'
import type { Contents } from '../http/Contents'
import { Refusal } from '../http/Refusal'
import type { SignedIn } from '../secrets/AccessTokens'
import type { Database } from '../storage/Database'
import { FileContents } from './FileContents'

const decode = fromThrowable((name: string): unknown => JSON.parse(Buffer.from(name, 'base64url').toString()))

/** A file's name in paths also tells its owner, which the file itself knows better. */
const NameSchema = z.object({ id: z.uuid() })

/** The files that belong to a facility's entities. */
export class FacilityFiles {
  constructor(
    private readonly db: Database,
    private readonly store: EntityStore,
    private readonly contents: FileContents,
    private readonly now: () => CDateTime,
  ) {}

  upload(sender: SignedIn, facility: ServedFacility, name: string, sent: Contents): ResultAsync<void, Refusal> {
    return asyncResult(async () => {
      const found = this.find(facility, name)
      if (found.isErr()) return err(found.error)
      const file = found.value
      // Sent again, because the answer to the first time never arrived.
      if (this.contents.has(FileContents.keyOf(file))) return ok()

      // The time is the server's and the user is the one signed in; nothing that the handset
      // claims about either is used.
      const uploaded = await file.markUploaded(
        { size: sent.bytes.length, mimeType: sent.mimeType },
        {
          ...file.getFullEntityIdContext(),
          userId: sender.userId,
          userRoles: sender.roles,
          dateTime: this.now(),
        },
      )
      if (uploaded.isErr()) return err(new Refusal(409, uploaded.error.message))
      // Bytes stored without the entity's change would make the `has` above answer every later
      // attempt with success, and the upload would never be recorded.
      this.db.transaction(() => {
        this.contents.add(FileContents.keyOf(file), sent)
        this.store.saveChange(file, uploaded.value)
      })
      return ok()
    })
  }

  /** The key of the contents, when there are any and the user may see them. */
  findContents(sender: SignedIn, facility: ServedFacility, name: string): Result<string, Refusal> {
    return this.find(facility, name).andThen(file => {
      // An entity type that the registry doesn't know yields no readers, so it ends in the 403
      // below. Roles are checked before `has`, so a user without one doesn't learn whether the
      // file was uploaded.
      const readers = entityManager()
        .entityClassRegistry.get(file.refEntityType)
        .andThen(ownerClass => (ownerClass as typeof Entity).getFilesReadableByFor(file.refEntityFileType))
        .unwrapOr([])
      if (!readers.some(role => sender.roles.includes(role))) return err(new Refusal(403, 'Not for this role'))
      return this.contents.has(FileContents.keyOf(file))
        ? ok(FileContents.keyOf(file))
        : err(new Refusal(404, 'The file was not uploaded yet'))
    })
  }

  private find({ data, tenantId }: ServedFacility, name: string): Result<File, Refusal> {
    // A name that can't be decoded, one without a UUID and an id that the store doesn't find all
    // become undefined, and so the same 404. The cast proves nothing yet.
    const file = decode(name)
      .andThen(decoded => parseSchema(NameSchema, decoded))
      .map(({ id }) => this.store.find(tenantId, id) as File | undefined)
      .unwrapOr(undefined)
    // The store is asked by tenant and id alone, so the entity may be of another type, belong to
    // another facility or be deleted.
    const isThere = file?._entityType === E_FILE && file.facilityId === data.id && !file.deletedAt
    return isThere ? ok(file) : err(new Refusal(404, 'There is no such file'))
  }
}
