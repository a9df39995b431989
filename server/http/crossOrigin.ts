import type { IncomingMessage, ServerResponse } from 'node:http'

const LOOPBACK = /^(http:\/\/)?(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/

/**
 * Whether the request names this computer and comes from a page of its own, or from no page. A page from elsewhere can
 * reach the loopback address too, through the browser that shows it.
 */
export function isFromHere({ headers: { host = '', origin } }: IncomingMessage): boolean {
  return LOOPBACK.test(host) && (origin === undefined || LOOPBACK.test(origin))
}

/** How an Android emulator calls the computer that it runs on. */
const EMULATORS_HOST = /^10\.0\.2\.2(:\d+)?$/

/** As `isFromHere`, with the handsets that this computer emulates. */
export function isFromHereOrEmulator(request: IncomingMessage): boolean {
  const { host = '', origin } = request.headers
  const isFromEmulator = EMULATORS_HOST.test(host) && (origin === undefined || origin === `http://${host}`)
  return isFromEmulator || isFromHere(request)
}

/**
 * Lets the pages of this computer's other ports use the interface, as that of the bundler while one develops. Answers the
 * question that a browser asks beforehand, and says so.
 */
export function admitOwnPages(request: IncomingMessage, response: ServerResponse): boolean {
  const { origin, 'access-control-request-headers': wantedHeaders = '' } = request.headers
  if (!origin || !LOOPBACK.test(origin)) return false
  response.setHeader('Access-Control-Allow-Origin', origin)
  response.setHeader('Vary', 'Origin')
  if (request.method !== 'OPTIONS') return false

  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, DELETE')
  response.setHeader('Access-Control-Allow-Headers', wantedHeaders)
  response.setHeader('Access-Control-Max-Age', '600')
  response.writeHead(204).end()
  return true
}
