import { useNavigation } from '@react-navigation/native'
import { useSelector } from 'react-redux'
import { navigate, ROUTES } from '@/app/core/routes'
import { selectUserId } from '@/app/core/store'
import { useEm } from '@/client'
import { Barrel, type BarrelContentsStatus, BarrelLocation } from '@/domain/collection'

/** Leaves a delivery: for the menu while the car holds barrels of the other kind, else for home. */
export const useGoOnDelivering = (otherContents: readonly BarrelContentsStatus[]) => {
  const em = useEm()
  const navigation = useNavigation()
  const userId = useSelector(selectUserId)
  return async () => {
    if (!userId) return
    const query = { location: BarrelLocation.transit(userId), contentsStatus: otherContents }
    const others = await em.count(Barrel, query)
    if (others.unwrapOr(0) > 0) navigation.goBack()
    else navigate(ROUTES.FACILITY_HOME)
  }
}
