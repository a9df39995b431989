/*
 * Keeps facilities in memory under their IDs, and answers a failed lookup with a NotFound result
 * instead of a throw.
 */
import { NotFound } from '../errors'
import { err, ok, type Result } from '../result'
import type { FacilityId } from '../values/fullEntityId'
import type { Facility } from './Facility'

/** The facilities that the session knows. */
export class FacilitiesRegistry {
  private readonly facilities = new Map<FacilityId, Facility>()

  register(facility: Facility): void {
    // Registering an ID again replaces the facility but keeps its place in the map's order, which
    // decides whom findByCodename returns when two share a codename.
    this.facilities.set(facility.id, facility)
  }

  findById(id: FacilityId): Result<Facility> {
    const facility = this.facilities.get(id)
    return facility ? ok(facility) : err(new NotFound(`Facility not found by ID: ${id}`))
  }

  findByCodename(codename: string): Result<Facility> {
    for (const facility of this.facilities.values()) {
      if (facility.codename === codename) return ok(facility)
    }
    return err(new NotFound(`Facility not found by codename: ${codename}`))
  }

  reset(): void {
    this.facilities.clear()
  }
}
