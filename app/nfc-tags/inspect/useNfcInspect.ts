/*
 * Runs the inspect screen from scan to reset. A read tag opens the info sheet; if the action is
 * chosen there for a barrel, the reset question follows, and a yes submits the reset through the
 * guard. This chain is awaited as a whole, so the next tag waits for its end. The guard's
 * callbacks carry the outcome back: success resolves the wait through `endReset`, while failure
 * sets `hasFailed`, which keeps the reader off until the message is closed.
 */
import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { useSelector } from 'react-redux'
import { useViewBatchDetails } from '@/app/components/batches'
import { NfcInfoResult, useNfcInfoController } from '@/app/components/tags'
import { selectUserRoles } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { afterSheetClose } from '@/app/kit/sheets'
import {
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_STATUS_AVAILABLE,
  Barrel,
  resetBarrel,
} from '@/domain/collection'
import { USER_ROLE_HUB_SUPERVISOR } from '@/domain/kernel'
import { Tumbler } from '@/domain/processing'
import { TaggedEntityKind } from '../taggedEntities'
import { useTagsGuard } from '../useTagsGuard'
import { ResetBarrelResult, useResetBarrelController } from './ResetBarrelDialog'
import { type InspectedEntity, useNfcTagInspect } from './useNfcTagInspect'

const RESET_REASON = 'Barrel reset'

/**
 * Only a barrel that is both empty and available needs none. An empty one that is still away does,
 * and so does one with contents at its place.
 */
const needsReset = ({ contentsStatus, locationStatus }: Barrel) =>
  contentsStatus !== BARREL_CONTENTS_STATUS_EMPTY || locationStatus !== BARREL_LOCATION_STATUS_AVAILABLE

/** Shows what a tag names, and gives up a barrel that nobody can sort out any more. */
export const useNfcInspect = () => {
  const isSupervisor = useSelector(selectUserRoles).includes(USER_ROLE_HUB_SUPERVISOR)
  const isFocused = useIsFocused()
  const info = useNfcInfoController<InspectedEntity>()
  const resetting = useResetBarrelController()
  const [hasFailed, setHasFailed] = useState(false)
  // Holds the `resolve` of the reset under way, and does nothing before the first one. A ref lets
  // the guard's callback reach the latest `resolve` without a render.
  const endReset = useRef(() => {})
  const guard = useTagsGuard({ onSubmitted: () => endReset.current(), onSubmitFailed: () => setHasFailed(true) })

  const reader = useNfcTagInspect({
    startStopTrigger: isFocused && !hasFailed,
    async onScanned(entity) {
      const answer = await info.open(entity)
      // `confirmAndReset` is defined further down, which works because this line runs only after a
      // scan, when the hook's body has long been through.
      if (answer === NfcInfoResult.Action && entity instanceof Barrel) await confirmAndReset(entity)
    },
  })

  const confirmAndReset = async (barrel: Barrel) => {
    // The info sheet has to be gone before the question opens in its place.
    await afterSheetClose()
    if ((await resetting.open({ barrel })) !== ResetBarrelResult.Confirm) return
    // The next tag waits for the end. A reset that fails has none, but then the reader starts anew.
    await new Promise<void>(resolve => {
      endReset.current = resolve
      // It may have lost its harvest while somebody thought about it.
      guard.handleSubmit(() =>
        Barrel.loadById<Barrel>(barrel.id).andThen(latest =>
          resetBarrel(latest, latest.harvest ? RESET_REASON : undefined),
        ),
      )
    })
  }

  const shown = info.data
  const canReset = isSupervisor && shown instanceof Barrel && needsReset(shown)
  return {
    copy: useNfcInspectScreenCopy(kindOf(shown)),
    guard,
    sheets: { info, resetting },
    actionLabel: canReset ? t('general.nfcTags.inspect.resetBarrelCta') : undefined,
    hasFailed,
    // This turns `startStopTrigger` on again if the screen is focused, and with it the reader.
    closeFailure: () => setHasFailed(false),
    viewBatch: useViewBatchDetails(async () => {
      // The reader is stopped first. Resolving the sheet ends `onScanned`, and a reader still
      // running could then take the next tag while the batch is being opened.
      await reader.stop()
      info.resolve()
    }),
  }
}

/**
 * Without an entity, as before the first scan, this falls through to the drying table, so the info
 * title has a text even then.
 */
const kindOf = (entity?: InspectedEntity): TaggedEntityKind => {
  if (entity instanceof Barrel) return TaggedEntityKind.Barrel
  return entity instanceof Tumbler ? TaggedEntityKind.Tumbler : TaggedEntityKind.DryingTable
}

const useNfcInspectScreenCopy = (kind: TaggedEntityKind) => ({
  title: t('general.nfcTags.inspect.headerTitle'),
  panelTitle: t('general.nfcTags.scanTagTitle'),
  panelHint: t('general.nfcTags.scanTagHint'),
  infoTitle: t(`general.nfcTags.${kind}s.infoTitle`),
  resetFailedError: t('general.nfcTags.inspect.resetFailedError'),
  okLabel: t('common.ok'),
})
