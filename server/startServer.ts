import { CDateTime, DomainSdk, fromPromise, type ResultAsync, RuntimeError } from '@/domain'
import { apiRoutes } from './api/routes'
import { Backend } from './Backend'
import { Control } from './control/Control'
import { controlRoutes } from './control/controlRoutes'
import { Demonstration, type Seed } from './demonstration/Demonstration'
import { type Answer, answering } from './http/answering'
import { isFromHere, isFromHereOrEmulator } from './http/crossOrigin'
import { type Listening, listen } from './http/listen'
import { Refusal } from './http/Refusal'
import { refuseWith } from './http/Reply'
import { findSecret } from './secrets/findSecret'
import { staticFiles } from './staticFiles'
import { Database } from './storage/Database'

interface ServerOptions {
  /** 0 takes any free port. */
  port: number
  /** The built browser application. Without it there is only the interface. */
  appFolder?: string
  /** Files beside the application, by their address. */
  furtherFiles?: Record<string, string>
  /** Keeps the data. Without it they end with the server. */
  dataFolder?: string
  /** What a server without data begins with. */
  seed?: Seed
  now?: () => CDateTime
  accessTokenSeconds?: number
}

export interface RunningServer extends Listening {
  control: Control
  /** What this server is, and how to sign in. */
  introduction: string
}

/**
 * Serves the interface and the browser application: a peer for development, tests and demonstrations. It answers on the
 * loopback address alone, since the password of its users is no secret.
 *
 * Start it before anything else in the process uses the domain: the season is recorded through the process's one entity
 * manager. From then on it leaves that alone.
 */
export function startServer(options: ServerOptions): ResultAsync<RunningServer> {
  return fromPromise(start(options), reason => startFailure(reason, options.port))
}

async function start({ dataFolder, ...options }: ServerOptions): Promise<RunningServer> {
  const db = dataFolder ? Database.inFolder(dataFolder) : Database.inMemory()
  try {
    const { seed = 'season', now = () => CDateTime.now(), accessTokenSeconds = 900 } = options
    DomainSdk.bootstrap()
    const backend = new Backend({ db, secret: findSecret(dataFolder), now, accessTokenSeconds })
    const demonstration = new Demonstration(backend, seed)
    await demonstration.start()

    const control = new Control(backend, demonstration)
    const { address, stop } = await listen({
      port: options.port,
      answers: {
        '/api/': only(isFromHereOrEmulator, control.troubles.befall(answering(apiRoutes(backend)))),
        '/control/': only(isFromHere, answering(controlRoutes(control))),
      },
      serveApp: options.appFolder ? staticFiles(options.appFolder, options.furtherFiles) : () => false,
    })
    db.announce(address)
    let stopped: Promise<void> | undefined
    const stopOnce = () => {
      stopped ??= stop().then(() => db.close())
      return stopped
    }
    return { address, control, introduction: demonstration.introduce(), stop: stopOnce }
  } catch (error) {
    db.close()
    throw error
  }
}

const only =
  (isAdmitted: typeof isFromHere, answer: Answer): Answer =>
  async request =>
    isAdmitted(request) ? answer(request) : refuseWith(new Refusal(403, 'Only for programs and pages of this computer'))

function startFailure(reason: unknown, port: number): Error {
  const { code, message } = reason as NodeJS.ErrnoException
  if (code === 'EADDRINUSE') return new RuntimeError(`Port ${port} is in use. Stop what runs there, or set PORT.`)
  return new RuntimeError(`The server could not start: ${message}`, { cause: reason })
}
