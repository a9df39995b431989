/*
 * Reduces a MIME type to image, video or attachment.
 */
import {
  FILE_CONTENT_TYPE_ATTACHMENT,
  FILE_CONTENT_TYPE_IMAGE,
  FILE_CONTENT_TYPE_VIDEO,
  type FileContentType,
} from './vocabulary'

export const supportedImageTypes = ['png', 'x-png', 'jpg', 'jpeg', 'jpe', 'heif']

export function detectContentType(mimeType: string): FileContentType {
  const [type, subtype = ''] = mimeType.split('/')
  if (type === 'video') return FILE_CONTENT_TYPE_VIDEO
  // Only the subtype ignores case: 'image/PNG' is an image, 'IMAGE/png' an attachment.
  if (type === 'image' && supportedImageTypes.includes(subtype.toLowerCase())) return FILE_CONTENT_TYPE_IMAGE
  return FILE_CONTENT_TYPE_ATTACHMENT
}
