import { getTripStartedAt } from '@/app/core/session/trip'
import { useLoader } from '@/app/frame/queries'
import type { CDateTime } from '@/domain/kernel'

/** When the driver left the facility. Nothing before it is read, and without a trip. */
export const useTripStartedAt = () =>
  useLoader<CDateTime | undefined>(
    {},
    { name: 'useTripStartedAt', initial: undefined, key: [], read: getTripStartedAt },
  ).result
