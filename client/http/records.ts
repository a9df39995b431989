import { z } from 'zod'
import type { FacilityData } from '@/domain/kernel'
import type { LockType } from './api/enumerations'

// What the client reads of the server's answers. Whatever else a record holds stays as it comes.

const text = z.string()
const filledText = z.string().min(1)

const TokenSchema = z.object({ token: filledText })
export const TokensAnswerSchema = z.object({ tokens: z.object({ access: TokenSchema, refresh: TokenSchema }) })

const FacilitySchema = z.custom<FacilityData>(
  value => z.object({ id: text, codename: text, name: text, currency: text }).safeParse(value).success,
  'Invalid facility',
)

const UserProfileSchema = z.looseObject({
  id: text,
  tenantId: text,
  roles: z.array(text),
  firstName: text.optional(),
  lastName: text.optional(),
  fullName: text.optional(),
  photoUrl: text.nullish(),
})
export const MeAnswerSchema = z.object({ userProfile: UserProfileSchema, facilities: z.array(FacilitySchema) })
export type MeAnswer = z.infer<typeof MeAnswerSchema>

export const PhotoAnswerSchema = z.object({ photoUrl: filledText })
export const StatusAnswerSchema = z.object({ status: z.boolean() })
export type StatusAnswer = z.infer<typeof StatusAnswerSchema>
export const SequenceAnswerSchema = z.object({ value: z.int().nonnegative() })

export const FileAddressSchema = z.object({ url: text, expiresAfter: text })
export type FileAddress = z.infer<typeof FileAddressSchema>

const ids = z.array(text).optional()
/** Each id that was asked for stands in one of the lists. Only those under `success` are locked, or released. */
export const LockAnswerSchema = z.object({ success: ids, failed: ids, busy: ids, errors: ids })
export type LockAnswer = z.infer<typeof LockAnswerSchema>

export interface LockRequest {
  type: LockType
  ids: readonly string[]
  durationSeconds: number
}
export type LockReleaseRequest = Omit<LockRequest, 'durationSeconds'>

export interface SyncRequest {
  /** The number of the last answer; 0 without one. */
  seq: number
  /** In the order of recording: each event's text, and the version that it gave its entity. */
  events: readonly (readonly [eventText: string, version: number])[]
}

const SyncConflictSchema = z.looseObject({
  entityType: text,
  entityId: text,
  error: z.looseObject({ type: text }),
})
/** A change that the server refused. */
export type SyncConflict = z.infer<typeof SyncConflictSchema>

export const SyncAnswerSchema = z.object({
  seq: z.int().nonnegative(),
  facility: FacilitySchema,
  conflicts: z.array(SyncConflictSchema).optional(),
  /** Entity texts: a line that names the entity, and then its state. */
  data: z.array(text),
  // A person without a picture must not keep everybody's work from the server.
  facilityUsers: z.record(text, z.looseObject({ photoUrl: text.optional().catch(undefined) })),
  regions: z.record(text, text),
})
export type SyncAnswer = z.infer<typeof SyncAnswerSchema>
