import type { ImagePickerAsset } from 'expo-image-picker'

/** Width and height that a photo must fit in. */
const PHOTO_SIZE = 240

export type PickedPhoto = {
  uri: string
  name: string
  /** The MIME type, or an empty text when nothing tells it. */
  type: string
  /** In bytes, when it is known. */
  size?: number
}

export const USABLE_TYPES: readonly string[] = ['image/jpeg', 'image/png']

const TYPE_OF_EXTENSION: Readonly<Record<string, string>> = { jpg: 'image/jpeg', jpeg: 'image/jpeg', png: 'image/png' }

/** What a picker leaves out, the file's own name may tell. */
export function describePhoto({ uri, fileName, mimeType }: Pick<ImagePickerAsset, 'uri' | 'fileName' | 'mimeType'>) {
  const name = fileName || uri.split('/').pop() || 'photo.jpg'
  const extension = name.split('.').pop()?.toLowerCase() ?? ''
  return { name, type: mimeType || (TYPE_OF_EXTENSION[extension] ?? '') }
}

/** The longer side becomes as long as it may be; a smaller photo stays as it is. */
export function fitPhoto({ width, height }: { width: number; height: number }) {
  const scale = Math.min(1, PHOTO_SIZE / Math.max(width, height))
  return { width: Math.round(width * scale), height: Math.round(height * scale) }
}
