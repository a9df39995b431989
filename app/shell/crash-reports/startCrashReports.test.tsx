/*
 * Sends reports through the real service to a small server on this machine and reads what arrives
 * there. The server must listen first, because its port becomes part of the endpoint.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { crashReportTransport } from '@/app/platform/crashReports'
import { startCrashReports } from './startCrashReports'

const received: string[] = []
/**
 * A body can come in several parts, so it is recorded only at the end, with the path on a line
 * before it. Requests without a body are answered but not recorded.
 */
const service = createServer((request, response) => {
  let body = ''
  request.on('data', part => {
    body += part
  })
  request.on('end', () => {
    if (body) received.push(`${request.url}\n${body}`)
    response.setHeader('Access-Control-Allow-Origin', '*').setHeader('Access-Control-Allow-Headers', '*').end('{}')
  })
})
// Port 0 lets the system choose a free one, which the test then asks for.
beforeAll(() => new Promise<void>(resolve => service.listen(0, '127.0.0.1', resolve)))
afterAll(() => service.close())

it('sends errors and messages to the endpoint, with who reported them', async () => {
  const { port } = service.address() as AddressInfo
  await startCrashReports(`http://abc123@127.0.0.1:${port}/42`)
  const send = (value: unknown) =>
    crashReportTransport()?.({ value, level: 'warning', user: { id: '7' }, contexts: { context: { section: 'load' } } })
  send('Sync conflicts')
  send(new TypeError('Broken'))
  // The 42 of the endpoint returns in the path. Looking for the section keeps other envelopes of
  // the service out of the count.
  const events = () =>
    received.filter(text => text.startsWith('/api/42/envelope/') && text.includes('"section":"load"'))
  // Sending isn't awaited, so the test polls until both events are in.
  await expect.poll(() => events().length, { timeout: 3000 }).toBe(2)
  expect(events().find(text => text.includes('Sync conflicts'))).toContain('"level":"warning"')
  expect(events().find(text => text.includes('Broken'))).toContain('"type":"TypeError"')
  expect(events().every(text => text.includes('"id":"7"'))).toBe(true)
})
