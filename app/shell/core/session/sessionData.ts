import type { FacilityData } from '@/domain/kernel'

/** The signed-in person as the server sends them; what is not named here is kept as it comes. */
export interface UserProfile {
  id: string
  tenantId: string
  roles: string[]
  firstName?: string
  lastName?: string
  fullName?: string
  photoUrl?: string | null
}

/** All that a session needs to work, also without a network. */
export interface SessionData {
  accessToken: string
  activeRole: string
  /** The first is the one where the person works. */
  facilities: readonly [FacilityData, ...FacilityData[]]
  userProfile: UserProfile
}
