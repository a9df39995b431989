/*
 * Gathers what the farmer screen shows and decides how the visit ends. The queries are told to run
 * while the screen is focused, and the start of the trip decides whether the latest note is shown.
 * The counts of barrels and unsigned harvests settle whether leaving needs a question, and the
 * unsigned one also picks its wording.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useBarrelsAtFarmer, useFarmer, useFarmerInfoController, useFarmerPhoto } from '@/app/components/farmers'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { getTripStartedAt } from '@/app/core/session/trip'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useLoader } from '@/app/frame/queries'
import type { CDateTime } from '@/domain/kernel'
import { useGrn } from './useGrn'
import { useNoGRNHarvestsCount } from './useNoGRNHarvestsCount'

/** The visit at one farmer, from the first look to the leaving. */
export const useFarmerScreen = () => {
  const { farmerId } = useRouteParams(ROUTES.FARMER)
  const isFocused = useIsFocused()
  const guard = useScreenGuard({ isOnline: false })
  const load = useFarmer({ farmerId, runWhen: isFocused })
  const { farmer } = load
  const image = useFarmerPhoto({ farmer, runWhen: isFocused })
  const barrels = useBarrelsAtFarmer({ farmerId, runWhen: isFocused })
  // Unknown is undefined and must not become 0: leave compares with 0, so undefined leads to the
  // question, while a false 0 could let the driver go without it.
  const barrelsCount = barrels.hasAnswer && !barrels.error ? barrels.result.length : undefined
  const { count: unsignedCount } = useNoGRNHarvestsCount({ farmerId, runWhen: isFocused })
  const { grn } = useGrn(farmerId, isFocused)
  const tripStartedAt = useTripStartedAt()
  const farmerInfo = useFarmerInfoController()
  const [isAskingToLeave, setIsAskingToLeave] = useState(false)

  // Closes the dialog before navigating, since this screen may stay mounted and would otherwise
  // still ask on return.
  const goToFieldHome = () => {
    setIsAskingToLeave(false)
    navigate(ROUTES.FIELD_HOME)
  }
  // The note must be signed strictly after the trip began: signed at 10:00, it shows for a trip
  // begun at 9:59 but not for one begun at 10:00. Without a trip start it is left out. isLoading
  // covers only the first read of the barrels; a refresh with an earlier answer at hand does not
  // count. An unknown number of unsigned harvests gets the general dialog text.
  return {
    copy: useFarmerScreenCopy({ isGrnNotSigned: unsignedCount !== undefined && unsignedCount > 0 }),
    guard,
    load,
    isLoading: barrels.loading && !barrels.hasAnswer,
    farmerId,
    name: farmer?.name.getFullName() ?? '',
    image,
    barrelsCount,
    /** Of this trip. */
    grn: grn && tripStartedAt && grn.signedAt > tripStartedAt ? grn : undefined,
    farmerInfo,
    // Until the farmer is loaded there is nothing to show, and a press does nothing.
    showInfo() {
      if (farmer) void farmerInfo.open({ farmer, isOnline: false })
    },
    isAskingToLeave,
    /** Only when there is surely nothing left to do, nobody is asked. */
    leave: () => (unsignedCount === 0 && barrelsCount === 0 ? goToFieldHome() : setIsAskingToLeave(true)),
    stay: () => setIsAskingToLeave(false),
    goToFieldHome,
  }
}

/**
 * Title and content of the dialog switch on the same flag, so they cannot contradict each other;
 * the other texts are fixed.
 */
const useFarmerScreenCopy = ({ isGrnNotSigned }: { isGrnNotSigned: boolean }) => ({
  backButtonLabel: t('field.farmerProfile.backButtonLabel'),
  title: t('field.farmerProfile.title'),
  barrelsAtFarmer: t('field.farmerProfile.barrelsAtFarmer'),
  leaveDialog: {
    title: t(
      isGrnNotSigned ? 'field.farmerProfile.backDialogGrnNotSignedTitle' : 'field.farmerProfile.backDialogTitle',
    ),
    content: t(
      isGrnNotSigned ? 'field.farmerProfile.backDialogGrnNotSignedSubtitle' : 'field.farmerProfile.backDialogSubtitle',
    ),
    cancelLabel: t('field.farmerProfile.cancelButtonLabel'),
    confirmLabel: t('field.farmerProfile.confirmButtonLabel'),
  },
})

/** When the driver left the facility. Nothing before it is read, and without a trip. */
const useTripStartedAt = () =>
  useLoader<CDateTime | undefined>(
    {},
    { name: 'useTripStartedAt', initial: undefined, key: [], read: getTripStartedAt },
  ).result
