/*
 * Derives what the screens may offer from the rules of the domain: each entity names the roles
 * allowed to record an event, and one match with the person's roles is enough. The flags are
 * worked out again at each render.
 */
import { useSelector } from 'react-redux'
import { Barrel } from '@/domain/collection'
import type { Result, UserRole } from '@/domain/kernel'
import { DryingTable, Shipment, Tumbler } from '@/domain/processing'
import { selectUserRoles } from '../store/selectors'

/**
 * Typed by shape, since the entity classes themselves are passed, not instances.
 */
type RecordingEntity = { getAllowedUserRolesFor(event: string): Result<readonly UserRole[]> }

/** What the person may do with any of their roles, whichever is active. */
export const useSdkPermissions = () => {
  const roles = useSelector(selectUserRoles)
  const mayRecord = (entity: RecordingEntity, event: string) => {
    const allowed = entity.getAllowedUserRolesFor(event)
    // An event that the entity doesn't know is logged and counts as forbidden, so a misspelt name
    // hides the action instead of breaking the screen.
    if (allowed.isErr()) console.error(`Unsupported entity event: ${event}`, allowed.error)
    return allowed.isOk() && roles.some(role => allowed.value.includes(role))
  }
  return {
    canRegisterBarrels: mayRecord(Barrel, 'BarrelRegistered'),
    canRegisterTumblers: mayRecord(Tumbler, 'TumblerRegistered'),
    canRegisterDryingTables: mayRecord(DryingTable, 'DryingTableRegistered'),
    canRejectAtFarmer: mayRecord(Barrel, 'BarrelHarvestRejectedAtFarmer'),
    canCancelShipments: mayRecord(Shipment, 'ShipmentCancelled'),
  }
}
