/*
 * Sets up a backend for tests in memory, with no call to `listen`. Facilities go into its
 * directory first, since adding a handset takes their ids.
 */
import {
  CDateTime,
  DomainSdk,
  FacilityId,
  type FacilityId as Id,
  RegionId,
  type TenantId,
  UserId,
  type UserRole,
} from '@/domain'
import { Backend } from '../Backend'
import { Secret } from '../secrets/Secret'
import { Database } from '../storage/Database'
import { Handset } from './Handset'

/** A server's inside over an empty database. */
export function newBackend(): Backend {
  DomainSdk.bootstrap()
  const secret = new Secret('for tests')
  return new Backend({ db: Database.inMemory(), secret, now: () => CDateTime.now(), accessTokenSeconds: 60 })
}

/**
 * Two calls give two facilities in two regions, alike in all but their ids.
 */
export function addFacility({ directory }: Backend, tenantId: TenantId): Id {
  const region = { id: RegionId.generate(), name: 'Centre' }
  const id = FacilityId.generate()
  directory.addFacility(tenantId, { id, codename: 'ABC', name: 'Abong', currency: 'XAF', region })
  return id
}

/** A handset whose user works at these facilities. */
export function addHandset(
  { directory }: Backend,
  tenantId: TenantId,
  roles: UserRole[],
  ...facilityIds: Id[]
): Handset {
  const id = UserId.generate()
  // The email holds the fresh id because the users table takes each address once.
  const person = { email: `${id}@tapro.example`, firstName: 'Ada', lastName: 'Ze', passwordHash: '', photoId: null }
  directory.addUser({ id, tenantId, roles, ...person }, ...facilityIds)
  // The user belongs to all the facilities given, but the handset records at the first.
  return new Handset({ userId: id, tenantId, userRoles: roles, facilityId: facilityIds[0] ?? '' })
}
