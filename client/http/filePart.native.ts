import type { FilePart } from './filePart'

/** A handset can't make a blob of bytes. Its forms take an object that gives them instead. */
export function toForm({ name, type, data }: FilePart): FormData {
  const form = new FormData()
  form.append('file', { name, type, bytes: async () => data } as unknown as Blob)
  return form
}
