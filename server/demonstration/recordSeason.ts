import {
  type CDateTime,
  DomainSdk,
  type Entity,
  entityManager,
  Facility,
  NoopEntityEventStorage,
  USER_ROLE_SYSTEM,
} from '@/domain'
import { InMemoryEntityStorage } from '@/domain/kernel/testing'
import type { StoredFile } from './growers'
import { playSeason } from './playSeason'
import { Season } from './Season'
import type { Workplace } from './Workplace'

export interface RecordedSeason {
  entities: Entity[]
  photos: StoredFile[]
}

/** Plays the season over a storage of its own. It takes the process's entity manager, and leaves it as if new. */
export async function recordSeason(workplace: Workplace, now: CDateTime): Promise<RecordedSeason> {
  const { tenantId, facility } = workplace
  const storage = new InMemoryEntityStorage()
  const place = { tenantId, facilityId: facility.id }
  restartDomain()
  // An instance of its own: on the shared one every step would be a dry run.
  DomainSdk.configure(new NoopEntityEventStorage(), storage, { context: { ...place, userRoles: [USER_ROLE_SYSTEM] } })
  entityManager().facilitiesRegistry.register(Facility.fromFacilityData(facility))

  const photos = await playSeason(new Season(now, workplace), facility.region.id)
  const entities: Entity[] = []
  for (const type of entityManager.getRegisteredTypes())
    entities.push(...(await storage.findMany(type, place, {})._unwrapOrThrow()))
  restartDomain()
  return { entities, photos }
}

function restartDomain() {
  entityManager.reset()
  DomainSdk.bootstrap()
}
