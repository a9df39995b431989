import type { MeAnswer } from '@/client'
import type { FacilityData } from '@/domain/kernel'

/** The signed-in person as the server sends them. */
export type UserProfile = MeAnswer['userProfile']

/** All that a session needs to work, also without a network. */
export interface SessionData {
  accessToken: string
  activeRole: string
  /** The first is the one where the person works. */
  facilities: readonly [FacilityData, ...FacilityData[]]
  userProfile: UserProfile
}
