import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { afterAll } from 'vitest'
import { sleep } from '@/domain/kernel'

export interface PeerRequest {
  method: string
  path: string
  authorization: string
  headers: NodeJS.Dict<string | string[]>
  text: string
  // biome-ignore lint/suspicious/noExplicitAny: a test reads what it knows to be there
  json: any
}

export interface PeerAnswer {
  status?: number
  json?: unknown
  text?: string
  /** Sent before the rest, one after the other with so long between them. */
  pieces?: { texts: string[]; everyMs: number }
  /** Cuts the line in place of an answer. */
  isCut?: boolean
}

/** A server on the loopback address that answers as a test says, until the tests of the file are over. */
export async function startPeer(answer: (request: PeerRequest) => PeerAnswer | Promise<PeerAnswer>) {
  const requests: PeerRequest[] = []
  const server = createServer(async (incoming, outgoing) => {
    const text = (await buffer(incoming)).toString()
    const { method = '', url: path = '', headers } = incoming
    const isJson = headers['content-type'] === 'application/json'
    const authorization = headers.authorization ?? ''
    const request = { method, path, headers, authorization, text, json: isJson ? JSON.parse(text) : undefined }
    requests.push(request)
    const { status = 200, json, text: body = JSON.stringify(json), pieces, isCut } = await answer(request)
    if (isCut) return void outgoing.destroy()
    outgoing.writeHead(status)
    for (const piece of pieces?.texts ?? []) {
      outgoing.write(piece)
      await sleep(pieces?.everyMs ?? 0)
    }
    outgoing.end(body)
  })
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  afterAll(() => {
    server.close()
    server.closeAllConnections()
  })
  return { baseUrl: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, requests }
}
