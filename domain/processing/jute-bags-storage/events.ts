/*
 * Sets what can happen to a storage: registration, opening, closing and a change of notes, all for
 * the same roles. Only registration has a validate step; the others just overwrite one field, so
 * repeating them does no harm to the state.
 */
import type { z } from 'zod'
import {
  combine,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  type EventTable,
  err,
  eventOf,
  ok,
  type Result,
} from '@/domain/kernel'
import { JuteBagsStorageTypeCapacityMismatch } from './errors'
import type { JuteBagsStorage } from './JuteBagsStorage'
import { JuteBagStorageLabel } from './label'
import { type JuteBagsStorageNotesChangedSchema, JuteBagsStorageRegisteredSchema } from './payloads'
import { ensureNameIsValid } from './storageName'
import { JuteBagsStorageManagementUserRoles as allowRoles, juteBagsStorageTypeHasCapacityLimit } from './vocabulary'

const event = eventOf<JuteBagsStorage>()

export const juteBagsStorageEvents: EventTable<JuteBagsStorage> = {
  JuteBagsStorageRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: JuteBagsStorageRegisteredSchema,
    // JuteBagsStorage.register checks the name too, before its search for a namesake; here the
    // rule holds for the event itself.
    validate: (storage, { payload }) =>
      combine(
        ensureLimitFitsType(storage, payload),
        ensureNameIsValid(payload.storageType, payload.name),
        JuteBagStorageLabel(payload.storageType).validateNumber(payload.labelNumber),
      ),
    apply(storage, { payload }) {
      storage.storageType = payload.storageType
      storage.labelNumber = payload.labelNumber
      storage.name = payload.name
      storage.capacityLimitInGrams = payload.capacityLimitInGrams
      // A storage starts closed unless the payload opens it, and takes no bags until then.
      storage.isAvailable = payload.isAvailable ?? false
      storage.notes = ''
    },
  }),
  JuteBagsStorageMadeAvailable: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    apply(storage) {
      storage.isAvailable = true
    },
  }),
  JuteBagsStorageMadeUnavailable: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    apply(storage) {
      storage.isAvailable = false
    },
  }),
  JuteBagsStorageNotesChanged: event<z.input<typeof JuteBagsStorageNotesChangedSchema>>({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    apply(storage, { payload }) {
      // Missing notes erase the old ones.
      storage.notes = payload.notes ?? ''
    },
  }),
}

function ensureLimitFitsType(
  { id }: JuteBagsStorage,
  { storageType, capacityLimitInGrams: limit }: z.input<typeof JuteBagsStorageRegisteredSchema>,
): Result<void> {
  const expected = juteBagsStorageTypeHasCapacityLimit(storageType)
  // Type and payload must agree both ways: a cocoon without a limit fails, and so does a pallet
  // with one. The comparison is with undefined, so a limit of 0 would count as given.
  if (expected === (limit !== undefined)) return ok()
  return err(new JuteBagsStorageTypeCapacityMismatch(id, storageType, expected, limit))
}
