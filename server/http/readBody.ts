import type { IncomingMessage } from 'node:http'
import { asyncResult, err, ok, type ResultAsync } from '@/domain'
import { Refusal } from './Refusal'

/** The whole body, or a refusal as soon as it proves longer than allowed. */
export function readBody(request: IncomingMessage, limitInBytes: number): ResultAsync<Buffer, Refusal> {
  return asyncResult(async () => {
    const tooLarge = err(new Refusal(413, `At most ${limitInBytes} bytes are taken`))
    if (Number(request.headers['content-length']) > limitInBytes) return tooLarge

    const chunks: Buffer[] = []
    let length = 0
    try {
      // The rest of a refused body still flows, unkept: a connection closed on the sender would hide the answer.
      for await (const chunk of request.iterator({ destroyOnReturn: false })) {
        length += chunk.length
        if (length > limitInBytes) return tooLarge
        chunks.push(chunk)
      }
    } catch {
      return err(new Refusal(400, 'The request broke off'))
    }
    return ok(Buffer.concat(chunks))
  })
}
