import { useEffect, useRef } from 'react'
import { useDispatch, useSelector } from 'react-redux'
import { FIELD_USER_ROLES, HUB_USER_ROLES } from '@/app/core/session'
import { closeMenu, leaveField, openMenu, selectActiveRole, selectIsMenuOpen } from '@/app/core/store'
import type { UserRole } from '@/domain/kernel'
import { Later, type LaterPart } from '../Later'
import { Drawer, SideMenu } from '../side-menu'
import { useProfileFillIn } from './useProfileFillIn'

// A role needs the screens of its own group only.
const fieldNavigation: LaterPart = { load: async () => (await import('./FieldRoleNavigation')).FieldRoleNavigation }
const hubNavigation: LaterPart = { load: async () => (await import('./HubRoleNavigation')).HubRoleNavigation }
const noRoleScreen: LaterPart = { load: async () => (await import('./NoRoleScreen')).NoRoleScreen }

const navigationOf = (role: string | undefined) => {
  if (FIELD_USER_ROLES.includes(role as UserRole)) return fieldNavigation
  if (HUB_USER_ROLES.includes(role as UserRole)) return hubNavigation
  return noRoleScreen
}

/** Gives each role its own screens, with the side menu over them. */
export function RolesRouter() {
  const dispatch = useDispatch()
  const activeRole = useSelector(selectActiveRole)
  const isMenuOpen = useSelector(selectIsMenuOpen)
  useProfileFillIn()

  // Only a change ends the work in the field: the first role may be that of a driver who comes back to it.
  const lastRole = useRef(activeRole)
  useEffect(() => {
    if (lastRole.current === activeRole) return
    lastRole.current = activeRole
    dispatch(leaveField())
  }, [activeRole, dispatch])

  return (
    <Drawer
      isOpen={isMenuOpen}
      onOpen={() => dispatch(openMenu())}
      onClose={() => dispatch(closeMenu())}
      label="Menu"
      content={<SideMenu />}
    >
      <Later part={navigationOf(activeRole)} />
    </Drawer>
  )
}
