/*
 * Supplies the facility home with its texts, the barrel count and the action that starts the trip.
 * The count runs again when the screen regains focus, and navigation home waits until the trip was
 * submitted successfully.
 */
import { useIsFocused } from '@react-navigation/native'
import { navigate, ROUTES } from '@/app/core/routes'
import { startTrip } from '@/app/core/session'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useCurrentFacility } from '@/app/frame/queries'
import { useBarrelsInCarCount } from './useBarrelsInCarCount'

const customLabels = {
  loading: 'facility.home.synchronizingLabel',
  submit: 'facility.home.leavingLabel',
} as const

/** What a driver carries while at the facility, and the way out, which starts the trip. */
export const useFacilityHome = () => {
  const isFocused = useIsFocused()
  const guard = useScreenGuard({ isOnline: true, customLabels, onSubmitted: () => navigate(ROUTES.HOME) })
  const { facility } = useCurrentFacility()
  const { totalBarrelsCount, loading, hasAnswer } = useBarrelsInCarCount({ triggerWhen: isFocused })
  // An old result does not count while a new one is loading. Until this is true, the total is
  // hidden and delivery is not offered; after that a total of 0 rules delivery out, while an
  // undefined one, from a failed count, still allows it.
  const isCounted = guard.isReady && hasAnswer && !loading

  return {
    copy: {
      leaveLabel: t('common.leave'),
      titleLabel: t('facility.home.title', { facilityName: facility?.name }),
      subtitleLabel: t('facility.home.subtitle'),
      hintLabel: t('facility.home.hint'),
      pickupLabel: t('facility.home.pickupLabel'),
      pickupLabelSmall: t('facility.home.pickupLabelSmall'),
      deliverLabel: t('facility.home.deliverLabel'),
    },
    guard,
    isLoading: loading && !guard.isRefreshing,
    /** Nothing while it is not known. */
    barrelsCount: isCounted ? totalBarrelsCount : undefined,
    /** What could not be counted may be there. */
    canDeliver: isCounted && totalBarrelsCount !== 0,
    leave: () => guard.handleSubmit(startTrip),
  }
}
