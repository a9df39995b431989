import type { StaticEventContext } from '../entities/EventContext'
import { Facility } from '../entities/Facility'
import { FacilityId, TenantId, UserId } from '../values/fullEntityId'
import { type UserRole, UserRoles } from '../values/userRoles'

export const testTenantId = TenantId.generate()

export const testFacility = Facility.fromFacilityData({
  id: FacilityId.generate(),
  codename: 'BTA',
  name: 'Bouta',
  currency: 'XAF',
  geolocation: [11.5, 3.9],
})

/** One user per role, all at the test facility: `contexts.driver`, `contexts['hub-operator']`. */
export const contexts = Object.fromEntries(UserRoles.map(role => [role, contextOf(role)])) as Readonly<
  Record<UserRole, StaticEventContext>
>

/** A further user who has these roles. */
export function contextOf(...userRoles: UserRole[]): StaticEventContext {
  return { tenantId: testTenantId, facilityId: testFacility.id, userId: UserId.generate(), userRoles }
}
