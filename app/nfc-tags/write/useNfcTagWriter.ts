import { useMemo } from 'react'
import { parseTagContents, useNFC } from '@/app/scanning'
import { ensureThat, fromPromise, type RfidTagContents, RfidTagParser, RuntimeError } from '@/domain/kernel'

export class NfcTagWriteFailed extends RuntimeError {}

/** Reads a tag, and then writes that very tag. The handset lets the requests of all screens take turns. */
export const useNfcTagWriter = () => {
  const { readTag, writeTag, stopReader } = useNFC()
  return useMemo(
    () => ({
      readTagContents: () => fromPromise(readTag()).andThen(parseTagContents),
      /** The text is signed for one tag. Any other is left as it is. */
      writeTagContents: (contents: RfidTagContents, uid: number) =>
        RfidTagParser.encode(contents, uid)
          .asyncAndThen(text => fromPromise(writeTag(text, { uid })))
          .andThen(isWritten => ensureThat(isWritten, NfcTagWriteFailed, ['Could not write the NFC tag'])),
      stop: stopReader,
    }),
    [readTag, writeTag, stopReader],
  )
}
