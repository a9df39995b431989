import {
  type CDateTime,
  DomainSdk,
  type Entity,
  entityManager,
  Facility,
  NoopEntityEventStorage,
  ResultAsync,
  USER_ROLE_SYSTEM,
} from '@/domain'
import { InMemoryEntityStorage } from '@/domain/kernel/testing'
import type { WrittenEntity } from '../entities/EntityStore'
import type { StoredFile } from './growers'
import { playMonth } from './playMonth'
import { playSeason } from './playSeason'
import { retellMonth } from './retellMonth'
import { Season } from './Season'
import type { Workplace } from './Workplace'

export interface RecordedSeason {
  entities: Entity[]
  photos: StoredFile[]
  /** What ten years left behind before it. */
  past: Iterable<WrittenEntity>
}

/** What lies behind the season: nothing, or ten years, whose ids rise with the time or are scattered. */
export type Past = 'none' | 'long' | 'scattered'

/** Plays the season over a storage of its own. It takes the process's entity manager, and leaves it as if new. */
export async function recordSeason(workplace: Workplace, now: CDateTime, past: Past): Promise<RecordedSeason> {
  const { tenantId, facility } = workplace
  const storage = new InMemoryEntityStorage()
  const place = { tenantId, facilityId: facility.id }
  restartDomain()
  // An instance of its own: on the shared one every step would be a dry run.
  DomainSdk.configure(new NoopEntityEventStorage(), storage, { context: { ...place, userRoles: [USER_ROLE_SYSTEM] } })
  entityManager().facilitiesRegistry.register(Facility.fromFacilityData(facility))

  const findAll = async () => {
    const found = entityManager.getRegisteredTypes().map(type => storage.findMany(type, place, {}))
    return (await ResultAsync.combine(found)._unwrapOrThrow()).flat()
  }

  const season = new Season(now, workplace)
  const { photos, equipment } = await playSeason(season, facility.region.id)
  const entities = await findAll()
  const recorded: RecordedSeason = { entities, photos, past: [] }
  if (past !== 'none') {
    const ofSeason = new Set(entities.map(({ id }) => id))
    await playMonth(season, equipment)
    const month = (await findAll()).filter(({ id }) => !ofSeason.has(id))
    recorded.past = retellMonth(month, past === 'scattered')
  }
  restartDomain()
  return recorded
}

function restartDomain() {
  entityManager.reset()
  DomainSdk.bootstrap()
}
