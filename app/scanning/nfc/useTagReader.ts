/*
 * Turns what the NFC reader hands over into entities and offers them to the screen. A tag goes
 * from `handleTag` through `parseTagContents` and `getEntity` to `offer`, where `accept` decides
 * between `onAccept` and `onReject`. The scanning object is built once per mounted screen, so its
 * closures read the callbacks from `latest`, which each render refreshes.
 */
import { useEffect, useRef, useState } from 'react'
import { Debug } from '@/app/core/config'
import { useSentry } from '@/app/frame/crash-reports'
import type { NfcTag } from '@/app/platform/nfcPlatform'
import { type ResultAsync, toError } from '@/domain/kernel'
import { acquireKeepAwake, releaseKeepAwake } from './keepAwake'
import type { ReadingOptions } from './nfcReader'
import { parseTagContents, type TagContents } from './tagContents'
import { useNfcReader } from './useNFC'

type TagReaderOptions<Entity> = {
  options?: ReadingOptions
  /** What the tag names. One of another kind, or of something that this handset doesn't know, names nothing. */
  getEntity: (contents: TagContents) => ResultAsync<Entity | undefined>
  accept: (entity: Entity) => ResultAsync<unknown>
  onAccept: (entity: Entity) => Promise<unknown>
  onReject?: (entity: Entity, error: Error) => Promise<unknown>
  onError?: (error: Error) => void
  onNfcDisabled?: () => void
}

const log = Debug.logger('useTagReader')
const showNothing = () => {}

/** Reads tag after tag. The next one is asked for when all that the last one raised was answered. */
export const useTagReader = <Entity>(options: TagReaderOptions<Entity>) => {
  const { capture } = useSentry('useTagReader')
  const reader = useNfcReader(showNothing)
  const latest = useRef(options)
  latest.current = options

  const [scanning] = useState(() => {
    // Pairs one release with one acquire: a second `start` acquires nothing more, and an unmount
    // after `stop` releases nothing twice.
    let keepsAwake = false

    const letSleep = () => {
      if (keepsAwake) releaseKeepAwake()
      keepsAwake = false
    }

    const fail = (error: unknown) => {
      capture(error, { section: 'useTagReader' })
      latest.current.onError?.(toError(error))
    }

    const offer = async (entity: Entity): Promise<unknown> => {
      const accepted = await latest.current.accept(entity)
      if (accepted.isErr()) return latest.current.onReject?.(entity, accepted.error)
      try {
        // Without this `await`, a promise that `onAccept` rejects would leave the `try` unnoticed
        // and end in `fail` instead of `onReject`.
        return await latest.current.onAccept(entity)
      } catch (thrown) {
        return latest.current.onReject?.(entity, toError(thrown))
      }
    }

    const handleTag = async (tag: NfcTag): Promise<void> => {
      const contents = parseTagContents(tag)
      if (contents.isErr()) return fail(contents.error)
      // A failed lookup becomes `undefined` too, so it is passed over like a tag that names
      // nothing, without `onError`.
      const entity = (await latest.current.getEntity(contents.value)).unwrapOr(undefined)
      if (entity) await offer(entity).catch(fail)
    }

    return {
      letSleep,
      start(): void {
        log('TagReader start')
        if (!keepsAwake) acquireKeepAwake()
        keepsAwake = true
        void reader.startReader({
          options: { ...latest.current.options, multipleScan: true },
          onSuccess: handleTag,
          // The reader has reported it.
          onError: error => latest.current.onError?.(error),
          onNfcDisabled: () => latest.current.onNfcDisabled?.(),
        })
      },
      stop(): Promise<void> {
        log('TagReader stop')
        letSleep()
        return reader.stopReader()
      },
    }
  })
  // `useNfcReader` stops the reader on unmount by itself, so only the screen's wakefulness is left
  // to give back.
  useEffect(() => scanning.letSleep, [scanning])

  return scanning
}
