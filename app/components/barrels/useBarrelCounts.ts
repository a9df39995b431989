/*
 * Lets the caller pick one counting query and runs it through the shared loader for the current
 * facility.
 */
import { useCurrentFacility, useLoader } from '@/app/frame/queries'
import { type FacilityId, okAsync, type ResultAsync } from '@/domain/kernel'
import type { barrelQueries } from './barrelQueries'
import { useSdkBarrels } from './useSdkBarrels'

type Count<Counts> = (facilityId: FacilityId) => ResultAsync<Counts>

/** Numbers of barrels at the facility. They count what a synchronisation of the screen has brought. */
export const useBarrelCounts = <Counts>(choose: (queries: ReturnType<typeof barrelQueries>) => Count<Counts>) => {
  const { id: facilityId } = useCurrentFacility()
  const count = choose(useSdkBarrels())
  return useLoader<Counts | undefined>(
    { runWhen: facilityId !== undefined, isOnline: true },
    {
      name: 'useBarrelCounts',
      initial: undefined,
      key: [facilityId],
      // Repeats the condition of `runWhen`: it narrows the type for `count`, and a read without a
      // facility still gives `undefined`, not an error.
      read: () => (facilityId ? count(facilityId) : okAsync(undefined)),
    },
  )
}
