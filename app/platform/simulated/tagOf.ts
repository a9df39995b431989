import { type RfidTagContents, RfidTagParser, RfidTagUid } from '@/domain/kernel'
import type { SimulatedTag } from './nfc'

export const chipOf = (uid: string) => RfidTagUid.fromString(uid.slice(0, 8))

/** The tag that belongs to an entity. Its hardware id follows from the entity's own, so it is always the same tag. */
export const tagOf = (contents: RfidTagContents): SimulatedTag => {
  const [id = ''] = Object.values(contents.payload)
  const uid = `04${id.slice(-12)}`
  return {
    uid,
    text: chipOf(uid)
      .andThen(chip => RfidTagParser.encode(contents, chip))
      ._unwrapOrThrow(),
  }
}
