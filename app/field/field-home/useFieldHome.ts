/*
 * Gathers the state of the field home screen: the barrels in the car, the delivered ones and the
 * synchronisation. Both counts load while the screen is focused and share a reload number in their
 * key. A finished synchronisation raises that number, which makes both be read again.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useDispatch } from 'react-redux'
import { useBarrelsDelivered } from '@/app/components/barrels/useBarrelsDelivered'
import { useBarrelsInCar } from '@/app/components/barrels/useBarrelsInCar'
import { navigate, ROUTES } from '@/app/core/routes'
import { leaveField } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { ScreenGuardBlockingStatus, useScreenGuard } from '@/app/frame/guard'
import { allOf } from '@/app/frame/queries'
import { useFieldSync } from './useFieldSync'

/** How far a trip is, and the way back from it. */
export const useFieldHome = () => {
  const dispatch = useDispatch()
  const isFocused = useIsFocused()
  const [reloads, setReloads] = useState(0)
  // The guard parts are split off, and the rest is what the menu and the dialog use. The first
  // successful synchronisation moves reloads from 0 to 1, and the functional update keeps the
  // count right even when the callback comes from an older render.
  const { guardStatus, guardLabels, ...sync } = useFieldSync({ onSynchronized: () => setReloads(count => count + 1) })
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false, customLabels: guardLabels })
  const inCar = useBarrelsInCar({ runWhen: isFocused, key: [reloads] })
  const delivered = useBarrelsDelivered({ runWhen: isFocused, key: [reloads] })
  const counts = allOf(inCar, delivered)

  // The screen counts as loading during a check or synchronisation, and while the counts load for
  // the first time. A later reload that still has an answer leaves the numbers visible.
  return {
    copy: useFieldHomeScreenCopy(),
    guard,
    isLoading: guardStatus !== ScreenGuardBlockingStatus.None || (counts.loading && !counts.hasAnswer),
    sync,
    counts,
    inCarCount: inCar.result.length,
    deliveredCount: delivered.result.length,
    leave() {
      dispatch(leaveField())
      navigate(ROUTES.HOME)
    },
  }
}

const useFieldHomeScreenCopy = () => ({
  leaveLabel: t('common.leave'),
  title: t('field.home.title'),
  subtitle: t('field.home.subtitle'),
  synchronizeLabel: t('field.home.menu.synchronize'),
  visitFarmerLabel: t('field.home.ctaLabel'),
})
