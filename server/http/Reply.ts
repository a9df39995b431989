import type { ServerResponse } from 'node:http'
import { Contents } from './Contents'
import type { Refusal } from './Refusal'

export interface Reply {
  status: number
  headers: Record<string, string>
  body: Uint8Array
}

export const replyWith = (value: unknown) => (value instanceof Contents ? contentsReply(value) : jsonReply(200, value))

export const refuseWith = ({ status, message }: Refusal) => jsonReply(status, { statusCode: status, message })

export function send(response: ServerResponse, { status, headers, body }: Reply): void {
  response.writeHead(status, { ...headers, 'Content-Length': body.length })
  response.end(body)
}

function jsonReply(status: number, value: unknown = {}): Reply {
  const headers = { 'Content-Type': 'application/json; charset=utf-8', 'Cache-Control': 'no-store' }
  return { status, headers, body: Buffer.from(JSON.stringify(value)) }
}

function contentsReply({ mimeType, bytes }: Contents): Reply {
  const headers = {
    'Content-Type': mimeType,
    // An address names the same bytes as long as it is good.
    'Cache-Control': 'private, max-age=86400, immutable',
    // The application comes from the same address: what somebody sent must never run as a part of it.
    'Content-Security-Policy': "default-src 'none'; sandbox",
    'X-Content-Type-Options': 'nosniff',
  }
  return { status: 200, headers, body: bytes }
}
