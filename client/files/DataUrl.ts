import { err, fromThrowable, InvalidArgument, type Result, toError } from '@/domain/kernel'

export interface FileContents {
  data: Uint8Array
  mimeType: string
}

type DataUrlEncoding = 'base64' | 'uri-encoded'

const DATA_URL = /^data:([^,\n\r\u2028\u2029]*),(.*)$/

/** Contents as an address: the form in which files are taken in and in which an image can show stored bytes. */
export const DataUrl = {
  parse(dataUrl: string): Result<FileContents> {
    const parts = DATA_URL.exec(dataUrl)
    if (!parts) return err(new InvalidArgument('Invalid data URL', { dataUrl }))
    const [, header = '', contents = ''] = parts
    const { mimeType, encoding } = DataUrl.parseDataUrlContentType(header)
    const data = encoding === 'base64' ? DataUrl.fromBase64(contents) : DataUrl.fromUriEncoded(contents)
    return data.map(bytes => ({ data: bytes, mimeType }))
  },

  build({ data, mimeType }: FileContents): string {
    return `data:${mimeType};base64,${toBase64(data)}`
  },

  /** Only a header of exactly type and "base64" is read as Base64. */
  parseDataUrlContentType(header: string): { mimeType: string; encoding: DataUrlEncoding } {
    const [mimeType = '', second] = header.split(';')
    return { mimeType, encoding: second === 'base64' ? 'base64' : 'uri-encoded' }
  },

  fromBase64: fromThrowable((text: string) => {
    const characters = atob(text)
    const bytes = new Uint8Array(characters.length)
    for (let i = 0; i < bytes.length; i++) bytes[i] = characters.charCodeAt(i)
    return bytes
  }, toInvalidArgument),

  fromUriEncoded: fromThrowable(
    (text: string): Uint8Array => new TextEncoder().encode(decodeURIComponent(text)),
    toInvalidArgument,
  ),
}

/** As many arguments as every engine takes in one call. */
const CHUNK = 0x2000

function toBase64(bytes: Uint8Array): string {
  let characters = ''
  for (let i = 0; i < bytes.length; i += CHUNK) characters += String.fromCharCode(...bytes.subarray(i, i + CHUNK))
  return btoa(characters)
}

function toInvalidArgument(thrown: unknown): InvalidArgument {
  return toError(thrown, InvalidArgument)
}
