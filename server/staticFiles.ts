import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join } from 'node:path'

const contentTypes: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
}

interface StaticFile {
  body: Buffer
  contentType: string
  etag: string
  /** The build lays it beside the file. */
  compressed?: Buffer
}

/** Answers a request and says so, or leaves it to the next handler. */
export type StaticHandler = (request: IncomingMessage, response: ServerResponse) => boolean

/**
 * Serves the browser application from memory: a later build cannot change what a running server gives out, and no
 * address that comes in ever becomes a path on disk. An address without a file is a screen, so it gets the page. `further` names files from elsewhere by their address.
 */
export function staticFiles(folder: string, further: Record<string, string> = {}): StaticHandler {
  const files = readFiles(folder)
  for (const [address, path] of Object.entries(further)) files.set(address, readFile(path))
  return (request, response) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return false
    const [path = ''] = (request.url ?? '').split('?')
    const file = files.get(path) ?? (extname(path) === '' ? files.get('/index.html') : undefined)
    if (!file) return false
    send(file, request, response)
    return true
  }
}

function send(file: StaticFile, request: IncomingMessage, response: ServerResponse) {
  // Always asked again, which costs no more than a 304: an update must never meet an old page.
  response.setHeader('Cache-Control', 'no-cache')
  response.setHeader('Vary', 'Accept-Encoding')
  response.setHeader('ETag', file.etag)
  if (request.headers['if-none-match'] === file.etag) {
    response.writeHead(304).end()
    return
  }
  const compressed = /\bbr\b/.test(request.headers['accept-encoding'] ?? '') ? file.compressed : undefined
  const body = compressed ?? file.body
  if (compressed) response.setHeader('Content-Encoding', 'br')
  response.writeHead(200, { 'Content-Type': file.contentType, 'Content-Length': body.length })
  response.end(request.method === 'HEAD' ? undefined : body)
}

function readFiles(folder: string): Map<string, StaticFile> {
  const files = new Map<string, StaticFile>()
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    const path = join(folder, name)
    if (statSync(path).isFile() && extname(name) !== '.br') files.set(`/${name}`, readFile(path))
  }
  return files
}

function readFile(path: string): StaticFile {
  const body = readFileSync(path)
  const contentType = contentTypes[extname(path)] ?? 'application/octet-stream'
  const etag = `"${createHash('sha256').update(body).digest('base64url').slice(0, 22)}"`
  const compressed = existsSync(`${path}.br`) ? readFileSync(`${path}.br`) : undefined
  return { body, contentType, etag, compressed }
}
