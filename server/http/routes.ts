import type { MaybeAsyncResult } from '@/domain'
import type { Call, PathParams } from './Call'

/**
 * What it succeeds with is sent as JSON, or as it is when it is `Contents`. Of its failures only a `Refusal` is told to
 * the caller.
 */
export type Handler = (call: Call) => MaybeAsyncResult<unknown>

/** Handlers by method and path, as in "GET /batches/:batchId". */
export type Routes = Readonly<Record<string, Handler>>

interface FoundRoute {
  handler: Handler
  params: PathParams
}

export function routeFinder(routes: Routes): (methodAndPath: string) => FoundRoute | undefined {
  const patterns = Object.entries(routes).map(([route, handler]) => ({ handler, pattern: toPattern(route) }))
  return methodAndPath => {
    // The fill of a Base64 text is the only sign that a caller may have escaped.
    const wanted = methodAndPath.replaceAll('%3D', '=')
    for (const { handler, pattern } of patterns) {
      const found = pattern.exec(wanted)
      if (found) return { handler, params: found.groups as PathParams }
    }
    return undefined
  }
}

const toPattern = (route: string) => new RegExp(`^${route.replace(/:(\w+)/g, '(?<$1>[\\w=-]+)')}$`)
