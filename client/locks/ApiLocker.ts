/*
 * Adds the facility id from the entity manager's event context to each lock request and hands it
 * to the lock client, whose answer comes back unchanged.
 */
import { entityManager, type FacilityId, type ResultAsync } from '@/domain/kernel'
import type { LockType } from '../http/api/enumerations'
import type { LockAnswer } from '../http/records'
import type { LockClient } from '../http/SdkHttpClient'

/** The lock requests for the facility where the signed-in person works. */
export class ApiLocker {
  constructor(private readonly http: LockClient) {}

  acquire(type: LockType, ids: readonly string[], durationInSec: number): ResultAsync<LockAnswer> {
    return this.atFacility(facilityId =>
      this.http.acquireLocks({ facilityId, type, ids, durationSeconds: durationInSec }),
    )
  }

  release(type: LockType, ids: readonly string[]): ResultAsync<LockAnswer> {
    return this.atFacility(facilityId => this.http.releaseLocks({ facilityId, type, ids }))
  }

  /**
   * Looks the id up anew for every request. If that gives an error, ask is not called and the
   * error is the answer.
   */
  private atFacility(ask: (facilityId: FacilityId) => ResultAsync<LockAnswer>): ResultAsync<LockAnswer> {
    return entityManager().eventContextProvider.get('facilityId').asyncAndThen(ask)
  }
}
