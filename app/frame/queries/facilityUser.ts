import type { FacilityUser, FacilityUsers } from '@/client'
import type { UserId } from '@/domain/kernel'

export const userIn = (users: FacilityUsers, userId?: UserId): FacilityUser | undefined =>
  userId !== undefined && Object.hasOwn(users, userId) ? users[userId] : undefined

/** The server sends names unchecked. One that can't be read is none. */
export const fullNameOf = (user?: FacilityUser): string | undefined => {
  const { first, last, full } = (user?.name ?? {}) as Record<string, unknown>
  const parts = full ? [full] : [first, last]
  return parts.filter(part => typeof part === 'string' && part !== '').join(' ') || undefined
}
