/*
 * Drives a tag through Scan, Confirm, Write and Done. Two effects do the work with the reader: one
 * reads while the step is Scan, the other writes once the person has confirmed and the guard is
 * ready. Both stop when the screen loses focus or an error is shown, and their cleanup stops the
 * reader. The uid read in the first is carried to the second, so that the confirmed tag is the one
 * written. After writing, the entity is marked through the guard, whose callbacks lead to Done or
 * to an error.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useSdkEntity } from '@/app/frame/queries'
import { NfcDisabledError, NfcTimeoutError } from '@/app/scanning'
import { useEm } from '@/client'
import { RfidTagContents, RfidTagParser } from '@/domain/kernel'
import { TAGGED_ENTITIES, type TaggedEntityKind } from '../taggedEntities'
import { useTagsGuard } from '../useTagsGuard'
import { useNfcTagWriter } from './useNfcTagWriter'

export const NfcWriteStep = { Scan: 'scan', Confirm: 'confirm', Write: 'write', Done: 'done' } as const
export type NfcWriteStep = (typeof NfcWriteStep)[keyof typeof NfcWriteStep]

type Stage = {
  step: NfcWriteStep
  /** The tag that was read. It is forgotten once it is written, so that this happens once. */
  uid?: number
  /** Nothing that could be read stands on it. */
  isEmpty?: boolean
}

const SCAN: Stage = { step: NfcWriteStep.Scan }

/** The way of a tag: read, asked about, written and recorded. */
export const useNfcWriteTag = () => {
  const { tagType, entityId } = useRouteParams(ROUTES.NFC_WRITE_TAG)
  const { kind, entityClass } = TAGGED_ENTITIES[tagType]
  const { goBack } = useNavigation()
  const isFocused = useIsFocused()
  const em = useEm()
  const writer = useNfcTagWriter()
  const [{ step, uid, isEmpty = false }, setStage] = useState(SCAN)
  const [error, setError] = useState<string>()
  const tellWriteFailed = () => setError(t('general.nfcTags.write.writeFailedError'))
  const { result: entity } = useSdkEntity(entityClass, { id: entityId })
  const guard = useTagsGuard({
    // Being among the lost means that the record did not survive, so the person sees an error
    // although the tag has its text.
    onSubmitted: lost => (lost.has(entityId) ? tellWriteFailed() : setStage({ step: NfcWriteStep.Done })),
    onSubmitFailed: () => tellWriteFailed(),
  })
  const { handleSubmit } = guard

  // A shown error pauses the reading. Once it is closed this turns true again and the effect
  // starts a new read.
  const isChecking = isFocused && step === NfcWriteStep.Scan && !error
  useEffect(() => {
    if (!isChecking) return
    let isOver = false
    const check = async () => {
      let tag = await writer.readTagContents()
      // A timeout is no failure here: reading starts again until a tag or another error comes, or
      // the effect is over.
      while (!isOver && tag.isErr() && tag.error instanceof NfcTimeoutError) tag = await writer.readTagContents()
      // The effect was cleaned up while the read was pending, so its outcome must not move the
      // stage any more.
      if (isOver) return
      if (tag.isOk()) {
        // The decoding takes the uid too, and a text that fails it counts as empty, which changes
        // the question asked in the dialog.
        const { text, uid } = tag.value
        return setStage({ step: NfcWriteStep.Confirm, uid, isEmpty: RfidTagParser.decode(text, uid).isErr() })
      }
      if (tag.error instanceof NfcDisabledError) return goBack()
      setError(t('general.nfcTags.write.scanFailedError'))
    }
    void check()
    return () => {
      isOver = true
      void writer.stop()
    }
  }, [isChecking, writer, goBack])

  // While the screen synchronises nothing can be recorded, and a tag must not say more than the records.
  const isWriting = isFocused && step === NfcWriteStep.Write && !error && guard.isReady
  useEffect(() => {
    // Without a uid the tag has been written already, so a guard that becomes ready again does not
    // start a second write.
    if (!isWriting || uid === undefined) return
    let isOver = false
    const write = async () => {
      const written = await writer.writeTagContents(RfidTagContents.naming(tagType, entityId), uid)
      if (isOver) return
      if (written.isErr()) return setError(t('general.nfcTags.write.writeFailedError'))
      // Forgets the uid before submitting. This also has the effect cleaned up, but the submit
      // below still runs, as isOver is not asked again after this point.
      setStage({ step: NfcWriteStep.Write })
      // Recorded only after the writing succeeded, so a failed write leaves the entity unmarked.
      handleSubmit(() => em.findOne(entityClass, entityId).andThen(found => found.markRfidTagWritten()))
    }
    void write()
    return () => {
      isOver = true
      // Or the next tag in range, whosever it is, would be overwritten.
      void writer.stop()
    }
  }, [isWriting, uid, writer, tagType, entityId, entityClass, em, handleSubmit])

  const scanAgain = () => setStage(SCAN)
  return {
    copy: useNfcWriteTagScreenCopy(kind, step, isEmpty),
    guard,
    step,
    isEmpty,
    labelNumber: entity?.labelNumber,
    error,
    // Clearing the error alone would not do: after a failed write the step is still Write with its
    // uid, and the effect would write again at once. Going back to Scan makes the person present
    // and confirm a tag anew.
    closeError() {
      setError(undefined)
      scanAgain()
    },
    // The stage is replaced as a whole, so the uid has to be handed on, or the write effect would
    // return at once.
    confirm: () => setStage({ step: NfcWriteStep.Write, uid }),
    scanAgain,
    leave: goBack,
  }
}

const useNfcWriteTagScreenCopy = (kind: TaggedEntityKind, step: NfcWriteStep, isEmpty: boolean) => {
  const isWriting = step === NfcWriteStep.Write
  return {
    title: t(`general.nfcTags.write.${kind}HeaderTitle`),
    // The kind is the start of the last part of the key: a tumbler gets
    // general.nfcTags.write.tumblerEntityLabel.
    entityLabel: (labelNumber: string) => t(`general.nfcTags.write.${kind}EntityLabel`, { labelNumber }),
    checkStepLabel: t('general.nfcTags.write.checkStepLabel'),
    writeStepLabel: t('general.nfcTags.write.writeStepLabel'),
    panelTitle: t(isWriting ? 'general.nfcTags.write.writeTitle' : 'general.nfcTags.scanTagTitle'),
    panelHint: t(isWriting ? 'general.nfcTags.write.writeHint' : 'general.nfcTags.scanTagHint'),
    confirmTitle: t(`general.nfcTags.write.${isEmpty ? 'emptyTag' : 'overwrite'}ConfirmTitle`),
    confirmYes: t('general.nfcTags.write.confirmYes'),
    confirmNo: t('general.nfcTags.write.confirmNo'),
    successTitle: t('general.nfcTags.write.successTitle'),
    okCtaLabel: t('general.nfcTags.write.okCta'),
  }
}
