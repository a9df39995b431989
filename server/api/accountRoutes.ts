/*
 * Maps method and path to the handlers for sessions, passwords and the user's own profile. A body
 * passes its schema first, and only then reaches Sessions or ProfilePhotos. Signing in, renewing
 * and signing out work without an access token, since a handset may have none that is still good.
 */
import { z } from 'zod'
import { err, ok } from '@/domain'
import type { Backend } from '../Backend'
import { Refusal } from '../http/Refusal'
import type { Routes } from '../http/routes'
import { signedIn } from './access'

/**
 * 1024 times 1024 bytes; a photo of exactly this size is still accepted.
 */
const PHOTO_LIMIT_IN_BYTES = 1_048_576
const PHOTO_TYPES = ['image/jpeg', 'image/png']

const SignInSchema = z.object({ email: z.string(), password: z.string() })
const RefreshTokenSchema = z.object({ refreshToken: z.string() })
/**
 * Only the new password has a least length. The current one is merely compared.
 */
const PasswordChangeSchema = z.object({ currentPassword: z.string(), newPassword: z.string().min(6) })

/** Signing in and out, and what is the user's own. */
export function accountRoutes(backend: Backend): Routes {
  const { directory, photos, sessions } = backend
  return {
    'POST /auth/signin/email': call =>
      call.json(SignInSchema).andThen(({ email, password }) => sessions.signIn(email, password)),

    'POST /auth/refresh-token': call =>
      call.json(RefreshTokenSchema).andThen(({ refreshToken }) => sessions.renew(refreshToken)),

    'POST /auth/logout': call => call.json(RefreshTokenSchema).map(({ refreshToken }) => sessions.end(refreshToken)),

    'POST /auth/change-password': signedIn(backend, ({ userId }, call) =>
      call
        .json(PasswordChangeSchema)
        .andThen(({ currentPassword, newPassword }) => sessions.changePassword(userId, currentPassword, newPassword)),
    ),

    'GET /users/me': signedIn(backend, ({ userId }, call) => {
      const user = directory.findUser(userId)
      // An access token can outlive its account, so the user may be missing here.
      if (!user) return err(new Refusal(401, 'The account is gone'))
      // Picked one by one, so that the password hash stays out of the answer.
      const { id, tenantId, email, roles, firstName, lastName } = user
      return ok({
        userProfile: {
          ...{ id, tenantId, email, roles, firstName, lastName },
          fullName: `${firstName} ${lastName}`,
          photoUrl: photos.addressOf(user, call),
        },
        facilities: directory.facilitiesOf(userId).map(({ data }) => data),
      })
    }),

    'POST /users/user-photo': signedIn(backend, (sender, call) =>
      call.file(PHOTO_LIMIT_IN_BYTES).andThen(photo => {
        if (!PHOTO_TYPES.includes(photo.mimeType)) return err(new Refusal(415, 'A photo is a JPEG or a PNG'))
        // The inner call runs first: it stores the photo and gives the new id, which the sender
        // from the token does not carry.
        return ok({ photoUrl: photos.addressOf({ photoId: photos.change(sender, photo) }, call) })
      }),
    ),

    'DELETE /users/user-photo': signedIn(backend, sender => {
      // Without a photo, change removes the present one; if there is none, the request succeeds
      // all the same.
      photos.change(sender)
      return ok()
    }),
  }
}
