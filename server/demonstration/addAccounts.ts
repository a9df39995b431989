/*
 * Fills the backend from one workplace: first the tenant with its regions, then the facility, then
 * a user and a portrait for each entry of the staff list. User ids come from the workplace, while
 * the ids of the other regions are generated anew on each call.
 */
import { RegionId } from '@/domain'
import type { Backend } from '../Backend'
import { Contents } from '../http/Contents'
import { drawPortrait } from './pictures/portrait'
import { type ColleagueName, otherRegions, staff } from './staff'
import type { Workplace } from './Workplace'

/** Gives everybody an account, though no password yet. */
export function addAccounts({ directory, photos }: Backend, workplace: Workplace): void {
  const { tenantId, facility, userIds } = workplace
  const others = otherRegions.map(name => [RegionId.generate(), name])
  directory.addTenant(tenantId, { [facility.region.id]: facility.region.name, ...Object.fromEntries(others) })
  directory.addFacility(tenantId, facility)
  for (const [number, name] of (Object.keys(staff) as ColleagueName[]).entries()) {
    const { isWoman, ...colleague } = staff[name]
    const userId = userIds[name]
    directory.addUser({ id: userId, tenantId, ...colleague, passwordHash: '', photoId: null }, facility.id)
    // The countryside has forty farmers, whose portraits take the numbers 0 to 39, so colleagues
    // start at 40.
    photos.change({ userId, tenantId }, new Contents('image/png', drawPortrait({ number: number + 40, isWoman })))
  }
}
