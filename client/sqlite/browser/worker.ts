/*
 * Runs the databases of a page inside a worker. The files are asked for once at the start, and an
 * opening waits for them; running and closing look the database up by its name. Every request is
 * answered under its own number, with outcomes or with a failure as plain data.
 */
import './importMeta'
import { type Outcome, runStatements } from '../engine'
import { toFailure } from '../failure'
import { BrowserDatabase } from './BrowserDatabase'
import { openFiles } from './files'
import type { Answer, NumberedRequest, Request } from './messages'

const answer = (message: Answer) => self.postMessage(message)

const databases = new Map<string, BrowserDatabase>()
const files = openFiles(isHeldByOtherTab => answer({ isHeldByOtherTab }))
// Its failure reaches whoever opens a database.
files.catch(() => {})

self.addEventListener('message', async ({ data: { id, ...request } }: MessageEvent<NumberedRequest>) => {
  try {
    answer({ id, outcomes: await handle(request) })
  } catch (thrown) {
    answer({ id, failure: toFailure(request.type === 'open' ? request.options.name : request.database, thrown) })
  }
})

async function handle(request: Request): Promise<Outcome[]> {
  if (request.type === 'open') {
    // The name is registered only after the files are there and the opening succeeded, so a failed
    // opening leaves no entry.
    databases.set(request.options.name, BrowserDatabase.open(await files, request.options))
    return []
  }
  const database = databases.get(request.database)
  if (!database) throw new Error('is not open')
  if (request.type === 'run') return runStatements(database, request.statements, request.mode)
  database.close()
  databases.delete(request.database)
  return []
}
