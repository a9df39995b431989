import { once } from 'node:events'
import type { IncomingMessage } from 'node:http'
import { z } from 'zod'
import type { Answer } from '../http/answering'
import { Refusal } from '../http/Refusal'
import { refuseWith } from '../http/Reply'

/** What goes wrong on a bad line, or at a server that is not well. */
export const TroubleSchema = z.strictObject({
  /** Only requests whose path has this in it. */
  path: z.string().optional(),
  /** How many requests meet it. */
  times: z.int().positive().default(1),
  /** The answer comes so much later. */
  lateByMs: z.int().positive().optional(),
  /** Nothing is done, and this is the answer. */
  status: z.int().min(400).max(599).optional(),
  /** The connection breaks off, before anything is done or when all of it is. */
  drop: z.enum(['before', 'after']).optional(),
})
type Trouble = z.input<typeof TroubleSchema>

/** The troubles that requests are about to meet, each request the first that fits it. */
export class Troubles {
  private waiting: z.output<typeof TroubleSchema>[] = []

  add(trouble: Trouble): void {
    this.waiting.push(TroubleSchema.parse(trouble))
  }

  clear(): void {
    this.waiting = []
  }

  /** The same answers with the troubles in between. */
  befall(answer: Answer): Answer {
    return async request => {
      const trouble = this.take(request)
      if (!trouble) return answer(request)
      const { drop, lateByMs = 0, status } = trouble
      if (drop === 'before') return undefined
      const reply = status ? refuseWith(new Refusal(status, 'Asked for under /control')) : await answer(request)
      if (lateByMs) await timeOrEndOf(request, lateByMs)
      return drop === 'after' ? undefined : reply
    }
  }

  private take({ url = '' }: IncomingMessage) {
    const trouble = this.waiting.find(({ path = '' }) => url.includes(path))
    if (trouble && --trouble.times === 0) this.waiting = this.waiting.filter(other => other !== trouble)
    return trouble
  }
}

/** Nobody waits any longer for an answer to a connection that is gone. */
async function timeOrEndOf({ socket }: IncomingMessage, milliseconds: number): Promise<void> {
  if (!socket.destroyed) await once(socket, 'close', { signal: AbortSignal.timeout(milliseconds) }).catch(() => {})
}
