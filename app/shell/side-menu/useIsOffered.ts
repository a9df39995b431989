import { useSelector } from 'react-redux'
import { USER_ROLE_FIELD_AGENT } from '@/domain/kernel'
import { navigationRef, ROUTES, type RouteName } from '../core/routes'
import { useSdkPermissions } from '../core/session/useSdkPermissions'
import { selectActiveRole, selectIsInField } from '../core/store'

/** Each role has screens of its own, and some of them are only for those who may do the work there. */
export const useIsOffered = () => {
  const mayRegister = Object.values(useSdkPermissions()).includes(true)
  const isFieldAgent = useSelector(selectActiveRole) === USER_ROLE_FIELD_AGENT
  const isInField = useSelector(selectIsInField)

  return (route: RouteName): boolean => {
    if (route === ROUTES.BARRELS_OFFSITE && (!isFieldAgent || isInField)) return false
    if (route === ROUTES.NFC_TAGS && !mayRegister) return false
    return !navigationRef.isReady() || navigationRef.getRootState()?.routeNames.includes(route) === true
  }
}
