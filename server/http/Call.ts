import type { IncomingMessage } from 'node:http'
import type { z } from 'zod'
import { asyncResult, err, fromThrowable, ok, parseSchema, type ResultAsync } from '@/domain'
import { Contents } from './Contents'
import { Refusal } from './Refusal'
import { readBody } from './readBody'

const JSON_LIMIT_IN_BYTES = 1_000_000
/** What a multipart body holds beside the file itself. */
const MULTIPART_FRAME_IN_BYTES = 10_000

const parseJson = fromThrowable((text: string): unknown => JSON.parse(text))

/** The variable parts of the path. A handler asks only for those that its own route names. */
export type PathParams = Readonly<Record<'facilityId' | 'batchId' | 'name' | 'id', string>>

/** One request to the interface. */
export class Call {
  constructor(
    private readonly request: IncomingMessage,
    readonly params: PathParams,
    readonly query: URLSearchParams,
  ) {}

  /** This server as the caller reaches it: an emulated handset knows the computer by another name. */
  get serverAddress(): string {
    return `http://${this.request.headers.host}`
  }

  get bearerToken(): string {
    return this.request.headers.authorization?.replace(/^Bearer /, '') ?? ''
  }

  json<Schema extends z.ZodType>(
    schema: Schema,
    limitInBytes = JSON_LIMIT_IN_BYTES,
  ): ResultAsync<z.output<Schema>, Refusal> {
    return readBody(this.request, limitInBytes).andThen(body =>
      parseJson(body.toString())
        .andThen(value => parseSchema(schema, value))
        .mapErr(error => new Refusal(400, `The body can't be read: ${error.message}`)),
    )
  }

  /** The part "file" of a form. */
  file(limitInBytes: number): ResultAsync<Contents, Refusal> {
    return asyncResult(async () => {
      const body = await readBody(this.request, limitInBytes + MULTIPART_FRAME_IN_BYTES)
      if (body.isErr()) return err(body.error)
      const file = await readFilePart(body.value, this.request.headers['content-type'])
      if (!file) return err(new Refusal(400, 'The form has no part "file"'))
      if (file.size > limitInBytes) return err(new Refusal(413, `A file has at most ${limitInBytes} bytes`))
      return ok(new Contents(file.type, new Uint8Array(await file.arrayBuffer())))
    })
  }
}

async function readFilePart(body: Buffer, contentType = ''): Promise<File | undefined> {
  const form = new Response(new Uint8Array(body), { headers: { 'Content-Type': contentType } })
  const part = await form.formData().then(
    // The handset's types of a form, which know no reading, hide Node's.
    fields => (fields as unknown as Pick<URLSearchParams, 'get'>).get('file') as unknown,
    () => undefined,
  )
  return part instanceof File ? part : undefined
}
