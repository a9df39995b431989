import { useSelector } from 'react-redux'
import { hasScreen, ROUTES, type RouteName } from '@/app/core/routes'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { selectActiveRole, selectIsInField } from '@/app/core/store'
import { USER_ROLE_FIELD_AGENT } from '@/domain/kernel'

/** Each role has screens of its own, and some of them are only for those who may do the work there. */
export const useIsOffered = () => {
  const mayRegister = Object.values(useSdkPermissions()).includes(true)
  const isFieldAgent = useSelector(selectActiveRole) === USER_ROLE_FIELD_AGENT
  const isInField = useSelector(selectIsInField)

  return (route: RouteName): boolean => {
    if (route === ROUTES.BARRELS_OFFSITE && (!isFieldAgent || isInField)) return false
    if (route === ROUTES.NFC_TAGS && !mayRegister) return false
    return hasScreen(route)
  }
}
