/*
 * Says where a batch is: in one tumbler, on one or more drying tables, or in one of the two
 * bagging stages, which carry no id. The type strings are the single source for the union, the
 * builders and the schema.
 */
import { z } from 'zod'
import { type EntityId, ZodEntityId } from '@/domain/kernel'

export const BATCH_LOCATION_TYPE_TUMBLER = 'tumbler'
export const BATCH_LOCATION_TYPE_DRYING_TABLE = 'drying-table'
/** Being filled into jute bags. */
export const BATCH_LOCATION_TYPE_BAGGING = 'bagging'
export const BATCH_LOCATION_TYPE_BAGGED = 'bagged'
/** In the order in which a batch passes them. */
export const BatchLocationTypes = [
  BATCH_LOCATION_TYPE_TUMBLER,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_BAGGED,
] as const
/**
 * Derived from the list, so a type added there also reaches the schema's enum.
 */
export type BatchLocationType = (typeof BatchLocationTypes)[number]

/** Where a batch is. A plain record, as queries compare it. */
export type BatchLocation =
  | { type: typeof BATCH_LOCATION_TYPE_TUMBLER; id: EntityId }
  | { type: typeof BATCH_LOCATION_TYPE_DRYING_TABLE; id: EntityId[] }
  | { type: typeof BATCH_LOCATION_TYPE_BAGGING | typeof BATCH_LOCATION_TYPE_BAGGED; id?: undefined }

export const BatchLocation = {
  tumbler: (id: EntityId): BatchLocation => ({ type: BATCH_LOCATION_TYPE_TUMBLER, id }),
  // Copies the ids, so a later change to the caller's array does not reach the stored location.
  dryingTable: (ids: readonly EntityId[]): BatchLocation => ({ type: BATCH_LOCATION_TYPE_DRYING_TABLE, id: [...ids] }),
  bagging: (): BatchLocation => ({ type: BATCH_LOCATION_TYPE_BAGGING }),
  bagged: (): BatchLocation => ({ type: BATCH_LOCATION_TYPE_BAGGED }),
}

export const BatchLocationSchema = z.strictObject({
  type: z.enum(BatchLocationTypes),
  id: z.union([ZodEntityId, z.array(ZodEntityId)]).optional(),
}) as z.ZodType<BatchLocation, BatchLocation>
