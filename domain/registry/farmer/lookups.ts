/*
 * Finds farmers by the values that identify them and turns a match into a conflict when a value
 * has to be unique. Each ensure function runs the matching find function, so a search and its
 * uniqueness check use the same condition. The optional context is handed through to the entity
 * manager's query.
 */
import {
  type EntityQuery,
  type EventContext,
  ensureThat,
  entityManager,
  fullEntityContextOverrides,
  NotFound,
  type PhoneNumber,
  phoneNumber,
  type RegionId,
  type ResultAsync,
} from '@/domain/kernel'
import { ensureNoneFound } from '../uniqueness'
import { FarmerEntityConflict } from './errors'
import type { Farmer } from './Farmer'
import type { FullNameRecord } from './FullName'
import type { NationalId } from './NationalId'
import { E_FARMER } from './vocabulary'

// A phone number, a name within a region and a national id belong to one farmer each.

export function findByPhoneNumber(phone: string | PhoneNumber, context?: EventContext): ResultAsync<Farmer> {
  // Searches by the two parts of the number only, so a confirmed and an unconfirmed copy of the
  // same number match. Text that is no valid number fails here, before a query is made.
  return phoneNumber(phone).asyncAndThen(({ countryCode, localNumber }) =>
    findFirst({ phoneNumber: { countryCode, localNumber } }, `Farmer not found by phone number: ${phone}`, context),
  )
}

export function findByNameInRegion(
  regionId: RegionId,
  name: FullNameRecord,
  context?: EventContext,
): ResultAsync<Farmer> {
  const message = `Farmer not found by name: ${written(name)} in region with ID='${regionId}'`
  // Only the parts given take part: a name without nick also matches a farmer who has one.
  return findFirst({ regionId, name: givenParts(name) }, message, context)
}

export function findByNationalId(nationalId: NationalId, context?: EventContext): ResultAsync<Farmer> {
  const message = `Farmer not found by national ID = '${nationalId}'`
  return findFirst({ nationalId: { value: nationalId.value } }, message, context)
}

export function ensureFarmerPhoneIsUnique(phone: PhoneNumber, context?: EventContext): ResultAsync<void> {
  return ensureIsUnique(findByPhoneNumber(phone, context), `Farmer with phone number ${phone} is already registered`)
}

export function ensureFarmerNameIsUnique(
  regionId: RegionId,
  name: FullNameRecord,
  context?: EventContext,
): ResultAsync<void> {
  const clash = `Farmer with name: ${written(name)} is already registered in region with ID='${regionId}'`
  return ensureIsUnique(findByNameInRegion(regionId, name, context), clash)
}

export function ensureFarmerNationalIdIsUnique(nationalId: NationalId, context?: EventContext): ResultAsync<void> {
  const clash = `Farmer with national ID: '${nationalId}' is already registered`
  return ensureIsUnique(findByNationalId(nationalId, context), clash)
}

/**
 * Reverses the lookup's outcome: a farmer found becomes a FarmerEntityConflict that carries its
 * ID.
 */
function ensureIsUnique(lookup: ResultAsync<Farmer>, clash: string): ResultAsync<void> {
  return ensureNoneFound(lookup, ({ id }) => new FarmerEntityConflict(id, `${clash}, existing farmer ID=${id}`))
}

/**
 * Takes the first match and ignores others. An empty list leaves farmer undefined, which becomes
 * NotFound with the caller's message.
 */
function findFirst(query: EntityQuery<Farmer>, notFound: string, context?: EventContext): ResultAsync<Farmer> {
  return entityManager()
    .findMany<Farmer>(E_FARMER, query, fullEntityContextOverrides(context))
    .andThen(([farmer]) => ensureThat(farmer, NotFound, [notFound]))
}

/** In a condition, a part without value would ask for farmers who have none. */
const givenParts = ({ first, last, full, nick }: FullNameRecord) => ({
  first,
  last,
  ...(full !== undefined && { full }),
  ...(nick !== undefined && { nick }),
})

/**
 * For messages only. Ann Bell without a full name is written as "Ann Bell (-)"; the nick is left
 * out.
 */
const written = ({ first, last, full }: FullNameRecord) => `${first} ${last} (${full || '-'})`
