import { useIsFocused } from '@react-navigation/native'
import { useCurrentFacility, useSdkQuery } from '@/app/frame/queries'
import { Barrel, BarrelLocation } from '@/domain/collection'
import type { EntityQuery } from '@/domain/kernel'

/** The barrels at the facility that match the rest of a query. They are read while the screen has the focus. */
export const useBarrelsAtFacility = (query: EntityQuery<Barrel>) => {
  const { id: facilityId } = useCurrentFacility()
  const isFocused = useIsFocused()
  return useSdkQuery(Barrel, {
    query: facilityId ? { ...query, location: BarrelLocation.facility(facilityId) } : undefined,
    key: [facilityId],
    runWhen: isFocused && facilityId !== undefined,
    isOnline: true,
  })
}
