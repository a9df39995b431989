/*
 * Wraps the handlers of routes so that they run only for a sender whose access token can be read.
 * atFacility builds on signedIn and also looks up the facility in the path. A refusal on the way
 * becomes the answer, and the handler is not called.
 */
import { err, type MaybeAsyncResult, ok } from '@/domain'
import type { ServedFacility } from '../accounts/Directory'
import type { Backend } from '../Backend'
import type { Call } from '../http/Call'
import { Refusal } from '../http/Refusal'
import type { Handler } from '../http/routes'
import type { SignedIn } from '../secrets/AccessTokens'

type Outcome = MaybeAsyncResult<unknown, Refusal>

/** For the signed-in user. */
export const signedIn =
  ({ accessTokens }: Backend, handle: (sender: SignedIn, call: Call) => Outcome): Handler =>
  call =>
    accessTokens.read(call.bearerToken).asyncAndThen(sender => handle(sender, call))

/** For the signed-in user at the facility that the path names, which must be one of theirs. */
export const atFacility = (
  backend: Backend,
  handle: (sender: SignedIn, facility: ServedFacility, call: Call) => Outcome,
): Handler =>
  signedIn(backend, (sender, call) => {
    const facility = backend.directory.findFacility(call.params.facilityId ?? '')
    // A facility of another tenant gets the same answer as one that does not exist, so its id
    // gives nothing away.
    if (!facility || facility.tenantId !== sender.tenantId) return err(new Refusal(404, 'There is no such facility'))
    // Compared by number, since each query parses new objects that are never identical.
    const isOwn = backend.directory.facilitiesOf(sender.userId).some(({ number }) => number === facility.number)
    return isOwn
      ? ok(facility).asyncAndThen(own => handle(sender, own, call))
      : err(new Refusal(403, 'Not your facility'))
  })
