/*
 * Opens the methods of Control to HTTP, one route to a call, with each body checked by a schema
 * first. Answers without a body of their own are wrapped in ok.
 */
import { z } from 'zod'
import { ok } from '@/domain'
import { guide } from '../demonstration/guide'
import type { Routes } from '../http/routes'
import { ChangeSchema, type Control } from './Control'
import { TroubleSchema } from './Troubles'

/**
 * Strict, so a misspelt key is refused instead of being ignored. An empty object expires the
 * access tokens and leaves the sessions.
 */
const ExpirySchema = z.strictObject({ sessions: z.boolean().optional() })
/**
 * Zero is allowed because it ends a hold; without seconds, holdLocks takes its default of 30.
 */
const LocksSchema = z.strictObject({ ids: z.array(z.uuid()), seconds: z.int().nonnegative().optional() })

/** The same for whoever runs in another process. */
export function controlRoutes(control: Control): Routes {
  return {
    'GET /control/guide': () => ok(guide()),
    'POST /control/troubles': call => call.json(TroubleSchema).map(trouble => control.troubles.add(trouble)),
    'DELETE /control/troubles': () => ok(control.troubles.clear()),
    'POST /control/expire-tokens': call => call.json(ExpirySchema).map(what => control.expireTokens(what)),
    'POST /control/locks': call => call.json(LocksSchema).map(({ ids, seconds }) => control.holdLocks(ids, seconds)),
    'POST /control/changes': call => call.json(ChangeSchema).andThen(change => control.change(change)),
    'POST /control/reset': () => control.reset(),
  }
}
