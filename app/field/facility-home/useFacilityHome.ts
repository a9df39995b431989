import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { navigate, ROUTES } from '@/app/core/routes'
import { startTrip } from '@/app/core/session'
import { useScreenGuard } from '@/app/frame/guard'
import { useBarrelsInCarCount } from './useBarrelsInCarCount'

const customLabels = {
  loading: 'facility.home.synchronizingLabel',
  submit: 'facility.home.leavingLabel',
} as const

/** What a driver carries while at the facility, and the way out, which starts the trip. */
export const useFacilityHome = () => {
  const isFocused = useIsFocused()
  const [refreshing, setRefreshing] = useState(false)
  const guard = useScreenGuard({
    isFocused,
    isOnline: true,
    customLabels,
    onSubmitted: () => navigate(ROUTES.HOME),
  })

  const isReady = isFocused && guard.isReady
  const { totalBarrelsCount, loading } = useBarrelsInCarCount({ triggerWhen: isReady, key: guard.version })

  const refresh = async () => {
    setRefreshing(true)
    await guard.resync({ blocking: false })
    setRefreshing(false)
  }

  return {
    ScreenGuardUI: guard.ScreenGuardUI,
    isLoading: loading && !refreshing,
    /** Nothing while it is not known. */
    barrelsCount: isReady && !loading ? totalBarrelsCount : undefined,
    refreshing,
    refresh: () => void refresh(),
    leave: () => guard.handleSubmit(startTrip),
  }
}
