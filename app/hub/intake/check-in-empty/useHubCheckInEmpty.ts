/*
 * Takes in barrels without a harvest, under the contents status that the route names in `which`.
 * Each barrel is tried on a pretended copy, and one recorded with other contents needs a person's
 * yes in the mismatch dialog. `confirm` then submits the barrels with the same `checkIn` that the
 * trial used. The loaded counts give the number of barrels left and decide where the operator goes
 * afterwards.
 */
import { useNavigation } from '@react-navigation/native'
import { useRef } from 'react'
import {
  ConfirmStatusMismatchScanDialogResult,
  useBarrelCounts,
  useConfirmStatusMismatchScanController,
} from '@/app/components/barrels'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useCurrentFacility } from '@/app/frame/queries'
import { afterSheetClose } from '@/app/kit/sheets'
import { BarrelSelectManuallyDisplayMode, RejectSilently, useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  type Barrel,
  BarrelLocation,
} from '@/domain/collection'
import { asyncResult, err, ok, sleep } from '@/domain/kernel'

/**
 * The keys are the values of `which`, so the route parameter picks the title directly.
 */
const TITLES = { empty: 'hub.checkInEmpty.headerTitleEmpty', dirty: 'hub.checkInEmpty.headerTitleDirty' } as const

/** The handset has just told that it read a tag, and people look up from the lid. */
const AFTER_READING_MS = 300

/** The way of unused and dirty barrels from the drivers' hands into the pickup zone or to the cleaning. */
export const useHubCheckInEmpty = () => {
  const { which } = useRouteParams(ROUTES.HUB_CHECK_IN_EMPTY)
  const navigation = useNavigation()
  const { id: facilityId } = useCurrentFacility()
  const mismatch = useConfirmStatusMismatchScanController()
  const counts = useBarrelCounts(({ getBarrelsToCheckInCount }) => getBarrelsToCheckInCount)

  const checkIn = (barrel: Barrel) => barrel.checkInWithoutHarvest({ contentsStatus: which })
  // `ok` lets the barrel pass and `RejectSilently` turns it down. With `which` as 'dirty' and a
  // barrel recorded as 'empty', the dialog opens after 300 ms, and an answer other than Confirm
  // ends in the rejection.
  const askWhenKnownOtherwise = (barrel: Barrel) =>
    asyncResult(async () => {
      if (barrel.contentsStatus === which) return ok()
      await sleep(AFTER_READING_MS)
      // Somebody may have confirmed the list meanwhile.
      if (!canAsk.current) return err(new RejectSilently(barrel.id))
      const answer = await mismatch.open({ barrel, expectedStatus: which })
      await afterSheetClose()
      return answer === ConfirmStatusMismatchScanDialogResult.Confirm ? ok() : err(new RejectSilently(barrel.id))
    })

  const scan = useScanning({
    isOnline: true,
    load: counts,
    accept: barrel => checkIn(barrel.pretend()),
    ask: askWhenKnownOtherwise,
    onSubmitted() {
      if (counts.result?.total) navigation.goBack()
      else navigate(ROUTES.HUB_HOME)
    },
  })
  // A ref, because the question waits across renders: a plain value would still be the one from
  // the render in which the wait began.
  const canAsk = useRef(false)
  canAsk.current = scan.guard.isReady

  // Zeros stand in until the counts have loaded. Both kinds are added up, since either may be
  // taken in here once the mismatch is confirmed.
  const { emptyBarrelsCount = 0, dirtyBarrelsCount = 0 } = counts.result ?? {}
  const barrelsLeft = scan.leftOf(emptyBarrelsCount + dirtyBarrelsCount)
  // The picker lists both kinds, those recorded as `which` first and then by label number. Without
  // a facility it gets no query.
  return {
    copy: {
      title: t(TITLES[which]),
      availableLabel: t('hub.checkInEmpty.barrelsAvailableTitle', { count: barrelsLeft }),
      confirmLabel: t('hub.checkInEmpty.confirmCtaLabel'),
    },
    scan,
    barrelsLeft,
    openPicker: scan.pickerFor(
      facilityId
        ? {
            location: BarrelLocation.facility(facilityId),
            locationStatus: BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
            contentsStatus: [BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_DIRTY],
            $orderBy: [{ field: 'contentsStatus', order: [which] }, 'labelNumber'],
          }
        : undefined,
      { displayMode: BarrelSelectManuallyDisplayMode.WITH_CONTENTS_STATUS },
    ),
    confirm: () => scan.submit(checkIn),
    mismatch,
  }
}
