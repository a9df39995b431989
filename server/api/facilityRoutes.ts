/*
 * Builds the table of routes for the work at one facility: synchronising, locks, files and bag
 * numbers. Each handler is wrapped in atFacility, which hands it the sender, the facility and the
 * call, so that lookups are made with the tenant and facility found there. JSON bodies pass a
 * schema before a handler acts on them, and a refusal travels down the result chain instead of
 * being thrown. Sync and upload go through changes.run, while locks are taken and released
 * directly.
 */
import { z } from 'zod'
import { E_BARREL, E_BATCH, E_DRYING_TABLE, E_TUMBLER, err, type FacilityId } from '@/domain'
import type { Backend } from '../Backend'
import { SyncRequestSchema } from '../entities/SyncExchange'
import type { Call } from '../http/Call'
import { Refusal } from '../http/Refusal'
import type { Routes } from '../http/routes'
import { atFacility } from './access'

/** A handset may come back with the work of many days. */
const SYNC_LIMIT_IN_BYTES = 64_000_000
/**
 * 10 × 1024 × 1024 bytes.
 */
const FILE_LIMIT_IN_BYTES = 10_485_760
const FILE_ADDRESS_LIFE = { hours: 1 }

/**
 * The keys must be the same words as in the enum of ReleaseSchema, because the checked type is
 * used as an index here.
 */
const typesOfLocks = { barrel: E_BARREL, tumbler: E_TUMBLER, 'drying-table': E_DRYING_TABLE }
const ReleaseSchema = z.object({ type: z.enum(['barrel', 'tumbler', 'drying-table']), ids: z.array(z.uuid()) })
/**
 * Zero seconds are refused here, so a handset gives a lock up through the release route.
 */
const LockSchema = ReleaseSchema.extend({ durationSeconds: z.int().positive() })

/** What handsets do together at one facility. */
export function facilityRoutes(backend: Backend): Routes {
  const { addresses, bagNumbers, changes, directory, entities, exchange, files, locks, now, photos } = backend

  const facilityUsers = (facilityId: FacilityId, call: Call) => {
    // Pairs of id and profile, which fromEntries turns into an object that is looked up by user
    // id.
    const users = directory.usersOf(facilityId).map(user => {
      const { id, firstName: first, lastName: last } = user
      return [id, { name: { first, last, full: `${first} ${last}` }, photoUrl: photos.addressOf(user, call) }]
    })
    return Object.fromEntries(users)
  }

  return {
    'POST /facilities/:facilityId/sync': atFacility(backend, (sender, facility, call) =>
      call
        .json(SyncRequestSchema, SYNC_LIMIT_IN_BYTES)
        .andThen(request => changes.run(() => exchange.run(sender, facility, request)))
        .map(answer => ({
          ...answer,
          facility: facility.data,
          facilityUsers: facilityUsers(facility.data.id, call),
          regions: directory.regionsOf(sender.tenantId),
        })),
    ),

    'POST /facilities/:facilityId/locks/acquire': atFacility(backend, ({ sessionId, tenantId }, { data }, call) =>
      call.json(LockSchema).map(({ type, ids, durationSeconds }) => {
        const entityType = typesOfLocks[type]
        const isKnown = (entityId: string) => entities.has({ tenantId, facilityId: data.id, entityType, entityId })
        // Splits the request in two: of three ids with one unknown at this facility, two go to the
        // locks and the third comes back in errors.
        const errors = ids.filter(id => !isKnown(id))
        return { ...locks.acquire(ids.filter(isKnown), sessionId, durationSeconds), errors }
      }),
    ),

    'POST /facilities/:facilityId/locks/release': atFacility(backend, ({ sessionId }, _facility, call) =>
      call.json(ReleaseSchema).map(({ ids }) => {
        // The type has been checked but plays no part: a lock is found by id and session.
        locks.release(ids, sessionId)
        return { success: ids }
      }),
    ),

    'POST /facilities/:facilityId/files/:name': atFacility(backend, (sender, facility, call) =>
      call
        .file(FILE_LIMIT_IN_BYTES)
        .andThen(sent => changes.run(() => files.upload(sender, facility, call.params.name, sent))),
    ),

    'GET /facilities/:facilityId/files/:name': atFacility(backend, (sender, facility, call) =>
      files.findContents(sender, facility, call.params.name).map(contentsId => {
        // One moment serves both the address and expiresAfter, so the two cannot disagree.
        const until = now().plus(FILE_ADDRESS_LIFE)
        return { url: call.serverAddress + addresses.of(contentsId, until), expiresAfter: until.toISO() }
      }),
    ),

    'POST /facilities/:facilityId/batch-sequences/:batchId/domestic-jute-bag-label-number/next': atFacility(
      backend,
      ({ tenantId }, { data }, { params: { batchId } }) => {
        // The key includes tenant and facility, so the id of a batch elsewhere gets a 404 and uses
        // up no number.
        const batch = { tenantId, facilityId: data.id, entityType: E_BATCH, entityId: batchId }
        if (!entities.has(batch)) return err(new Refusal(404, 'There is no such batch'))
        const sequenceType = 'domestic-jute-bag-label-number'
        return bagNumbers.next(batchId).map(value => ({ value, sequenceType }))
      },
    ),
  }
}
