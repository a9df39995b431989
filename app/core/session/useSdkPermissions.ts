import { useSelector } from 'react-redux'
import { Barrel } from '@/domain/collection'
import type { Result, UserRole } from '@/domain/kernel'
import { DryingTable, Tumbler } from '@/domain/processing'
import { selectUserRoles } from '../store/selectors'

type RegisteredEntity = { getAllowedUserRolesFor(event: string): Result<readonly UserRole[]> }

/** What the person may register with any of their roles, whichever is active. */
export const useSdkPermissions = () => {
  const roles = useSelector(selectUserRoles)
  const mayRecord = (entity: RegisteredEntity, event: string) => {
    const allowed = entity.getAllowedUserRolesFor(event)
    if (allowed.isErr()) console.error(`Unsupported entity event: ${event}`, allowed.error)
    return allowed.isOk() && roles.some(role => allowed.value.includes(role))
  }
  return {
    canRegisterBarrels: mayRecord(Barrel, 'BarrelRegistered'),
    canRegisterTumblers: mayRecord(Tumbler, 'TumblerRegistered'),
    canRegisterDryingTables: mayRecord(DryingTable, 'DryingTableRegistered'),
  }
}
