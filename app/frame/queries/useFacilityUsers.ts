import { type FacilityUsers, useSdk } from '@/client'
import type { UserId } from '@/domain/kernel'
import { fullNameOf, userIn } from './facilityUser'
import { useLoader } from './useLoader'

/** The people of the facility, to show who did something. What is not known of them is missing. */
export const useFacilityUsers = () => {
  const sdk = useSdk()
  const { result, hasAnswer, error } = useLoader<FacilityUsers>(
    {},
    { name: 'useFacilityUsers', initial: {}, key: [], read: () => sdk.client.getFacilityUsers() },
  )
  return {
    /** Missing while they are loaded. */
    users: hasAnswer || error ? result : undefined,
    getUserName(userId?: UserId): string {
      const { first } = (userIn(result, userId)?.name ?? {}) as Record<string, unknown>
      return typeof first === 'string' ? first : ''
    },
    getUserFullName: (userId?: UserId) => fullNameOf(userIn(result, userId)),
    getUserPhotoUrl: (userId?: UserId) => userIn(result, userId)?.photoUrl || undefined,
  }
}
