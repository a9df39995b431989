/*
 * Joins the account and facility routes with a status check and the download of contents, then
 * puts all of them under one prefix.
 */
import { err, ok } from '@/domain'
import type { Backend } from '../Backend'
import { Refusal } from '../http/Refusal'
import type { Routes } from '../http/routes'
import { accountRoutes } from './accountRoutes'
import { facilityRoutes } from './facilityRoutes'

/** The interface that the application uses. */
export function apiRoutes(backend: Backend): Routes {
  const { addresses, contents } = backend
  const routes: Routes = {
    'GET /status': () => ok({ status: true }),
    ...accountRoutes(backend),
    ...facilityRoutes(backend),
    'GET /contents/:id': ({ params: { id }, query }) => {
      // Checked before the lookup, so a bad address gets 403 whether or not the file exists.
      if (!addresses.isGood(id, query)) return err(new Refusal(403, 'The address is no longer good'))
      const found = contents.find(id)
      return found ? ok(found) : err(new Refusal(404, 'The file is gone'))
    },
  }
  // Only the first space is replaced: "GET /status" becomes "GET /api/v1/status".
  return Object.fromEntries(Object.entries(routes).map(([route, handler]) => [route.replace(' ', ' /api/v1'), handler]))
}
