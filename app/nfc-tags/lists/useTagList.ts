/*
 * Holds the state and the commands behind a list of tagged things. A row's press goes through
 * look, whose answer leads either to the writing screen or to markDamaged; registerNew asks for
 * the numbers, registers, and goes on to the writing screen. Both commands run through one guard,
 * and the running ref tells its callbacks which command they are answering. The status reaches the
 * list's query through filter and the loader's key, while the search text is just held here for
 * the caller.
 */
import { useIsFocused } from '@react-navigation/native'
import { useMemo, useRef, useState } from 'react'
import { NfcInfoResult, useNfcInfoController } from '@/app/components/tags'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useIsOnlineUnlessInField } from '@/app/frame/sync'
import { afterSheetClose } from '@/app/kit/sheets'
import {
  Conflict,
  type Entity,
  type EntityId,
  type EntityTagType,
  type ResultAsync,
  type RfidTagStatus,
} from '@/domain/kernel'
import { TAGGED_ENTITIES, type TaggedEntity, type TaggedEntityKind } from '../taggedEntities'
import { useTagsGuard } from '../useTagsGuard'
import { MarkTagDamagedResult, useMarkTagDamagedController } from './MarkTagDamagedDialog'
import { useRegisterController } from './NfcRegisterSheet'

type TagListOptions<Registration> = {
  tagType: EntityTagType
  findByLabelNumber: (labelNumber: number) => Promise<Entity | undefined>
  /**
   * The new entity must come first in the tuple, because registerNew takes its id from there.
   */
  register: (registration: Registration) => ResultAsync<readonly [Entity, ...unknown[]]>
}

/**
 * Derived from the hook itself, so that the props of the layout follow whatever the hook returns.
 */
export type TagList<E extends TaggedEntity, Registration extends { labelNumber: number }> = ReturnType<
  typeof useTagList<E, Registration>
>

/** The work on a list of things with tags: finding them, registering new ones, and seeing to their tags. */
export const useTagList = <E extends TaggedEntity, Registration extends { labelNumber: number }>({
  tagType,
  findByLabelNumber,
  register,
}: TagListOptions<Registration>) => {
  const { kind } = TAGGED_ENTITIES[tagType]
  const copy = useTagListCopy(kind)
  const [status, setStatus] = useState<RfidTagStatus>()
  const [search, setSearch] = useState('')
  const [error, setError] = useState<string>()
  const info = useNfcInfoController<E>()
  const marking = useMarkTagDamagedController()
  const registering = useRegisterController<Registration>()

  /** What the guard's answer to the running command means. */
  const running = useRef<{ failure: string; registeredId?: EntityId }>({ failure: '' })
  const guard = useTagsGuard({
    onSubmitted(lost) {
      const { registeredId, failure } = running.current
      // Marking a tag as damaged leaves registeredId unset, so that command ends here, and a
      // registration goes on.
      if (!registeredId) return
      if (lost.has(registeredId)) setError(failure)
      else writeTag(registeredId)
    },
    onSubmitFailed: () => setError(running.current.failure),
  })

  const writeTag = (entityId: EntityId) => navigate(ROUTES.NFC_WRITE_TAG, { tagType, entityId })

  const markDamaged = async (entity: E) => {
    // The info sheet has just been answered; the marking dialog waits for it to close before it
    // opens.
    await afterSheetClose()
    const answer = await marking.open({ kind, labelNumber: entity.labelNumber })
    if (answer !== MarkTagDamagedResult.Confirm) return
    guard.handleSubmit(() => {
      // A whole new object, so that no registeredId of an earlier registration is left over.
      // Otherwise onSubmitted would open the writing screen for that older entity.
      running.current = { failure: copy.markDamagedError }
      return entity.markRfidTagDamaged()
    })
  }

  const look = async (entity: E) => {
    const answer = await info.open(entity)
    // An answer other than these two, such as plain closing, leads nowhere.
    if (answer === NfcInfoResult.WriteTag) writeTag(entity.id)
    if (answer === NfcInfoResult.MarkTagDamaged) await markDamaged(entity)
  }

  const registerNew = async () => {
    const registration = await registering.open(undefined)
    if (!registration) return
    // A number already taken ends the work here, before the guard is given a command.
    if (await findByLabelNumber(registration.labelNumber)) return setError(copy.labelNumberTakenError)
    guard.handleSubmit(() => {
      running.current = { failure: copy.registerError }
      return register(registration)
        .andTee(([{ id }]) => {
          // Kept for onSubmitted, which looks for this id among the lost ones and otherwise opens
          // the writing screen with it.
          running.current.registeredId = id
        })
        .orTee(error => {
          // Somebody else was quicker.
          if (error instanceof Conflict) running.current.failure = copy.labelNumberTakenError
        })
    })
  }

  return {
    copy,
    guard,
    status,
    setStatus,
    search,
    setSearch,
    error,
    closeError: () => setError(undefined),
    sheets: { info, marking, registering },
    // The void drops the promise, so the function fits handlers that expect no result.
    look: (entity: E) => void look(entity),
    registerNew: () => void registerNew(),
    /** For the query of the list. */
    filter: useMemo(() => (status ? { rfidTagStatus: status } : {}), [status]),
    loaderOptions: { runWhen: useIsFocused(), isOnline: useIsOnlineUnlessInField(), key: [status] },
  }
}

/**
 * The kind goes into the keys with an s behind it: 'dryingTable' gives
 * general.nfcTags.dryingTables.headerTitle. A new kind therefore needs its texts under its name in
 * that form.
 */
const useTagListCopy = (kind: TaggedEntityKind) => ({
  title: t(`general.nfcTags.${kind}s.headerTitle`),
  registerCtaLabel: t(`general.nfcTags.${kind}s.registerCta`),
  infoTitle: t(`general.nfcTags.${kind}s.infoTitle`),
  searchPlaceholder: t('general.nfcTags.labelNumberPlaceholder'),
  notFoundLabel: t('general.nfcTags.notFoundLabel'),
  failedToLoadLabel: t('general.nfcTags.failedToLoadLabel'),
  labelNumberTakenError: t(`general.nfcTags.${kind}s.labelNumberTakenError`),
  registerError: t('general.nfcTags.registerFailedError'),
  markDamagedError: t('general.nfcTags.markTagDamaged.failedError'),
})
