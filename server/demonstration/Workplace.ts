import { FacilityId, mapRecord, RegionId, TenantId, UserId } from '@/domain'
import type { Directory, FacilityRecord } from '../accounts/Directory'
import { type ColleagueName, facility, region, staff } from './staff'

/** Where the demonstration takes place, and who works there. */
export interface Workplace {
  tenantId: TenantId
  facility: FacilityRecord
  userIds: Record<ColleagueName, UserId>
}

export function newWorkplace(): Workplace {
  return {
    tenantId: TenantId.generate(),
    facility: { id: FacilityId.generate(), ...facility, region: { id: RegionId.generate(), name: region } },
    userIds: mapRecord(staff, () => UserId.generate()),
  }
}

/** The one that an earlier start made, if there is any. */
export function findWorkplace(directory: Directory): Workplace | undefined {
  const userIds = mapRecord(staff, ({ email }) => directory.findUserByEmail(email)?.id ?? '')
  const [found] = directory.facilitiesOf(userIds.driver)
  return found && { tenantId: found.tenantId, facility: found.data, userIds }
}
