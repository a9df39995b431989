export interface FilePart {
  name: string
  type: string
  data: Uint8Array
}

/** A form whose only part is the file. */
export function toForm({ name, type, data }: FilePart): FormData {
  const form = new FormData()
  form.append('file', new Blob([data as Uint8Array<ArrayBuffer>], { type }), name)
  return form
}
