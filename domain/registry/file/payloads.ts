/*
 * Describes the payloads of the file events as Zod schemas and derives the callers' types from
 * them, so that rules and types change together. The strict objects refuse keys that they do not
 * list.
 */
import { z } from 'zod'
import { ZodEntityId } from '@/domain/kernel'
import { PositionSchema } from '../geometryData'
import { FileContentTypes, FileStorageTypes } from './vocabulary'

/**
 * Trimming comes before the length check, so a text of blanks is refused.
 */
const FilledTextSchema = z.string().trim().min(1)
/**
 * Zero is refused, so an empty file cannot be attached.
 */
const FileSizeSchema = z.number().positive()

export const MetadataGeolocationSchema = PositionSchema
export const MetadataSchema = z.record(z.string(), z.unknown())

export const FileAttachedSchema = z.strictObject({
  refEntityType: z.string().min(1),
  refEntityId: ZodEntityId,
  refEntityFileType: z.string().min(1),
  contentType: z.enum(FileContentTypes).optional(),
  storageType: z.enum(FileStorageTypes).optional(),
  mimeType: FilledTextSchema,
  size: FileSizeSchema,
  filename: FilledTextSchema.optional(),
  geolocation: MetadataGeolocationSchema.optional(),
  metadata: MetadataSchema.optional(),
  description: z.string().trim().optional(),
})

export const FileMetadataUpdatedSchema = z.strictObject({
  geolocation: MetadataGeolocationSchema.optional(),
  metadata: MetadataSchema.optional(),
})

export const FileUploadSchema = z.strictObject({
  size: FileSizeSchema.optional(),
  mimeType: FilledTextSchema.optional(),
})

/**
 * An empty object is valid and takes the name away.
 */
export const FileRenamedSchema = z.strictObject({
  filename: FilledTextSchema.optional(),
})

/**
 * The input type is the one before parsing, which is what callers hand in.
 */
export type FileAttachedPayload = z.input<typeof FileAttachedSchema>
export type FileMetadataUpdatedPayload = z.input<typeof FileMetadataUpdatedSchema>
export type FileUploadPayload = z.input<typeof FileUploadSchema>
export type FileRenamedPayload = z.input<typeof FileRenamedSchema>
